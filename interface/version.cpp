// Until the first sources stand here.

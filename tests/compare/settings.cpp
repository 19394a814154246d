#include "Recipe.h"

#include <vector>

namespace {

struct Setting {
    unsigned kinds;
    Property property;
    std::vector<int> values;
};

constexpr int RED = 0x4145D6, BLUE = 0xB4771F, PALE = 0xF0F8FA;

/// What hosts set beside their data, and the values that they choose from.
const Setting kSettings[] = {
    {All, PROPERTY(nVIEWINGSTYLE), {1, 2}},
    {All, PROPERTY(nDATASHADOWS), {0, 2}},
    {All, PROPERTY(nFONTSIZE), {0, 2}},
    {All, PROPERTY(nDATAPRECISION), {0, 1, 2}},
    {All, PROPERTY(nBORDERSTYLE), {1, 2, 3}},
    {All, PROPERTY(nTEXTEFFECT), {1, 2}},
    {All, PROPERTY(nFIXEDFONTS), {1}},
    {All, PROPERTY(nLEFTMARGIN), {100, 300}},
    {All, PROPERTY(nTOPMARGIN), {100, 300}},
    {All, PROPERTY(nRIGHTMARGIN), {100, 300}},
    {All, PROPERTY(nBOTTOMMARGIN), {100, 300}},
    {All, PROPERTY(dwDESKBACKCOLOR), {PALE}},
    {All, PROPERTY(dwGRAPHBACKCOLOR), {PALE, 1}},
    {All, PROPERTY(dwDESKFORECOLOR), {0x404040}},
    {All, PROPERTY(nLEGENDLOCATION), {0, 1, 2, 3}},
    {All, PROPERTY(nLEGENDSTYLE), {1, 2, 3, 4, 5}},
    {All, PROPERTY(nLEGENDSHOWN), {0}},
    {All, PROPERTY(nLINESAMPLESASLINES), {1}},
    {All, PROPERTY(nSYMBOLSAMPLESUNBOXED), {1}},
    {All, PROPERTY(nFOCUSFRAMESHOWN), {1}},
    {All, PROPERTY(nDATALABELSSHOWN), {1}},
    {All, PROPERTY(nDATALABELCONTENT), {2, 3}},
    {Axes | D3, PROPERTY(nGRIDLINECONTROL), {1, 2, 3}},
    {Axes | D3, PROPERTY(nGRIDLINESTYLE), {1, 2, 3, 4}},
    {Axes | D3, PROPERTY(dwGRAPHFORECOLOR), {0xBEBEBE}},
    {Axes, PROPERTY(nGRIDINFRONT), {1}},
    {Axes | D3, PROPERTY(nMARKDATAPOINTS), {1}},
    {Axes | D3, PROPERTY(nPOINTSIZE), {0, 2, 3}},
    {Axes | D3, PROPERTY(nRANGEMARGINPERCENT), {0, 10}},
    {Axes | D3, PROPERTY(nAUTOEXPONENTS), {0}},
    {Axes | D3, PROPERTY(nSTEPSFROMMINIMUM), {1}},
    {Axes | D3, PROPERTY(nOUTLINECOLOR), {RED}},
    {Axes, PROPERTY(nTICKLINESTYLE), {1, 2, 3, 4, 5}},
    {Axes, PROPERTY(nTICKCOLOR), {BLUE}},
    {Axes, PROPERTY(nRANGESFROMVIEW), {1}},
    {XY, PROPERTY(nXLABELCOLOR), {BLUE}},
    {XY, PROPERTY(nLOGLABELSASPOWERS), {0}},
    {XY, PROPERTY(nAREAOUTLINESHIDDEN), {1}},
    {XY, PROPERTY(nLINESBROKENATNULLS), {1}},
    {XY, PROPERTY(nLINESHADOWS), {1}},
    {XY, PROPERTY(nYAXESSWAPPED), {1}},
    {XY, PROPERTY(nYLABELSVERTICAL), {1}},
    {XY, PROPERTY(nAXESSEPARATED), {1}},
    {XY, PROPERTY(nBANDSEPARATOR), {1, 2, 3, 4}},
    {XY, PROPERTY(nLEFTEDGETICKS), {1, 2}},
    {XY, PROPERTY(nRIGHTEDGETICKS), {1, 2}},
    {XY, PROPERTY(nBOTTOMEDGETICKS), {1, 2}},
    {XY, PROPERTY(nTOPEDGETICKS), {1, 2}},
    {XY, PROPERTY(nXTICKSEXTENDED), {1}},
    {XY, PROPERTY(nXDISPLAYMODE), {1, 2, 3, 4, 5}},
    {XY, PROPERTY(nBARWIDTHFIXED), {1}},
    {XY, PROPERTY(nSUBSETORDERKEPT), {1}},
    {XY, PROPERTY(nPLOTUNCLIPPED), {1}},
    {XY, PROPERTY(nZOOMDIRECTIONS), {1, 2, 3}},
    {XY, PROPERTY(nYZOOMSCROLLBARSHOWN), {1}},
    {XY, PROPERTY(nXZOOMSCROLLBARSHOWN), {1}},
    {XY, PROPERTY(nCURSORMODE), {1, 2, 3}},
    {XY, PROPERTY(nPROMPTSHOWN), {1}},
    {XY, PROPERTY(nPROMPTCONTENT), {1, 3}},
    {XY, PROPERTY(nXDATELABELLAYOUT), {1, 2}},
    {XY, PROPERTY(nYZOOMPERCENT), {150, 300}},
    {XY, PROPERTY(nYSCROLLPERCENT), {-20, 30}},
    {XY, PROPERTY(nYFRACTIONLABELS), {1}},
    {XY, PROPERTY(nYMAXINTERVALS), {3, 5}},
    {XY, PROPERTY(nYDISPLAYMODE), {1, 2, 3, 4, 5, 6}},
    {XY, PROPERTY(nYAXISNEGATED), {1}},
    {XY, PROPERTY(nMAX3DPOINTS), {10}},
    {XY, PROPERTY(nZEROBASELINE), {0}},
    {G, PROPERTY(nPARTIALSCROLLREPAINT), {1}},
    {G, PROPERTY(nPOINTSCROLLSTARTSATEND), {1}},
    {G, PROPERTY(nPOINTLABELORIENTATION), {1, 2, 3}},
    {G, PROPERTY(nPOINTLABELLINES), {2, 3}},
    {G, PROPERTY(nGRAPHANDTABLE), {1, 2, 2}},
    {G, PROPERTY(nTABLEWHAT), {1}},
    {G, PROPERTY(nDATATABLEUSESLABELMASKS), {1}},
    {G, PROPERTY(nALLPOINTSLABELEDBELOW), {10, 100}},
    {G, PROPERTY(nWANTEDPOINTLABELS), {5, 30}},
    {S, PROPERTY(nXAXESSWAPPED), {1}},
    {S, PROPERTY(nXAXISNEGATED), {1}},
    {S, PROPERTY(nTOPXAXISALWAYSSHOWN), {1}},
    {S, PROPERTY(nTOPXDISPLAYMODE), {1, 2, 3, 4, 5}},
    {S, PROPERTY(nSGRAPHPOINTLABELORIENTATION), {1, 2, 3}},
    {S, PROPERTY(nBUBBLESIZE), {0, 2}},
    {P, PROPERTY(nSTARTANGLE), {90, 180, 45}},
    {P, PROPERTY(nSMITHDIAMETERS), {1, 2}},
    {P, PROPERTY(nSMITHARCSSHORTENED), {1}},
    {Pie, PROPERTY(nPIELEGENDSHOWN), {1}},
    {Pie, PROPERTY(nGROUPPERCENTAGE), {5, 10}},
    {Pie, PROPERTY(nSLICELABELTYPE), {1}},
    {Pie, PROPERTY(nSLICELABELCONTENT), {1, 2}},
    {Pie, PROPERTY(nHATCHESINCOLOR), {1}},
    {Pie, PROPERTY(nFIRSTSLICEANGLE), {0, 180}},
    {Pie, PROPERTY(nNOSHADOWIN3D), {0}},
    {Pie, PROPERTY(nPIESHADOWLAYERS), {5}},
    {D3, PROPERTY(nDEGREEOFROTATION), {45, 135, 215, 300}},
    {D3, PROPERTY(nELEVATION), {-20, 14, 30, 50}},
    {D3, PROPERTY(nSHOWBOUNDINGBOX), {1, 2}},
    {D3, PROPERTY(nSHOWCONTOUR), {1, 2, 3, 4}},
    {D3, PROPERTY(nSKIRTS), {1}},
    {D3, PROPERTY(nSHADINGSTYLE), {0}},
    {D3, PROPERTY(nSHADINGEDGESSHOWN), {1}},
    {D3, PROPERTY(nCONTOUREDGESHIDDEN), {1}},
    {D3, PROPERTY(nFLOORCOLOR), {PALE}},
    {D3, PROPERTY(nBACKWALLCOLOR), {PALE}},
    {D3, PROPERTY(nAZIMUTHSHOWN), {0}},
    {D3, PROPERTY(nYAXISNEGATED), {1}},
};

/// Texts and lists
const struct {
    unsigned kinds;
    Step step;
} kLists[] = {
    {XY, SET(szYLABELMASK, "|$,|")},
    {XY, SET(szYLABELMASK, "|| kg")},
    {XY, SET(szRIGHTYLABELMASK, "||%")},
    {S, SET(szXLABELMASK, "|| Hz")},
    {All, SET(naSUBSETHATCHES, std::vector{0, 1, 2, 3, 4, 5})},
    {Axes | D3, SET(naSUBSETLINETYPES, std::vector{9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9})},
    {Axes | D3, SET(naSUBSETPOINTTYPES, std::vector{3, 0, 7, 9})},
    {All, SET(dwaSUBSETCOLORS, std::vector{RED, BLUE, 0x4FA159, 0x2B8EF2})},
    {XY, SET(dwaCELLCOLORS, std::vector{RED, BLUE, RED, BLUE, 0, 0x4FA159})},
    {Axes, SET(naLEGENDSUBSETS, std::vector{1, 0})},
    {Axes, SET(naLEGENDSUBSETS, std::vector{-1})},
    {G, SET(naPOINTLABELSTEPS, std::vector{1, 2, 5, 10, 20, 50})},
    {G, SET(naRANDOMPOINTSTOGRAPH, std::vector{0, 2, 3})},
    {XY, SET(naRANDOMSUBSETSTOGRAPH, std::vector{1, 0})},
    {All, SET(szLABELFONT, "Courier New")},
    {All, SET(szMAINTITLEFONT, "Arial")},
    {Axes, SET(szYAXISTITLE, "")},
    {All, SET(szMAINTITLE, "")},
    {S, SET(szTOPXAXISTITLE, "")},
    {XY, SET(faAXISHEIGHTS, std::vector{2.0f, 1.0f, 1.0f})},
    {All, SET(szaDATALABELS, Texts{"first", "", "third"})},
};

} // namespace

Step makeSetting(const Kind& kind, Random& random)
{
    if (random.chance(20))
        return rowFor(kLists, kind, random).step;
    const Setting& setting = rowFor(kSettings, kind, random);
    return set(setting.property, random.pick(setting.values));
}

Step makePassingSetting(const Kind& kind, Random& random)
{
    const Setting& setting = rowFor(kSettings, kind, random);
    const Property property = setting.property;
    const int value = random.pick(setting.values);
    const std::string name = property.name;
    return {"{ const int32_t was = DVnget(chart, " + name + "); DVnset(chart, " + name + ", " +
                std::to_string(value) +
                "); DVreinitialize(chart); DVresetimage(chart, 0, 0); DVnset(chart, " + name + ", was); }",
        [=](DVH chart) {
            const int32_t was = DVnget(chart, property.id);
            DVnset(chart, property.id, value);
            DVreinitialize(chart);
            DVresetimage(chart, 0, 0);
            DVnset(chart, property.id, was);
        },
        "passing " + name};
}

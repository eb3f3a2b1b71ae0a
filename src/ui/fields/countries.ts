/*
 * Parses a text table into `countries` once, when the module loads, and answers two kinds of
 * question about it. `findCountry` and `isCountry` compare a whole code, dial code or native name,
 * while `searchCountries` accepts a part of a text and also knows the Bengali and English names.
 * Both walk the table from top to bottom, so its order decides which country wins a shared dial
 * code and how search results are sorted within a group. `countryName` supplies the translated
 * names, both for the search and for the list on the screen.
 */
import type { LanguageCode } from '#/ui/texts';

import { plain } from './search-text';

/**
 * One row of the table. Only `code` is fit to identify a country: dial codes repeat, as Canada,
 * the Dominican Republic, Puerto Rico and the United States all have "+1".
 */
export interface Country {
  /** Name in the country's own language. */
  name: string;
  /** Two-letter code by ISO 3166-1, such as "BD". */
  code: string;
  /**
   * Three capital letters, such as "BGD". Neither `isCountry` nor `searchCountries` looks at it,
   * so "BGD" doesn't find Bangladesh by its code.
   */
  iso3Code: string;
  /** Dial code with its plus sign, such as "+880". */
  dialCode: string;
}

/** All countries, sorted by their English names. */
export const countries: readonly Country[] = `
AF AFG 93 افغانستان
AX ALA 358 Åland
AL ALB 355 Shqipëri
DZ DZA 213 الجزائر
AS ASM 1684 Amerika Sāmoa
AD AND 376 Andorra
AO AGO 244 Angola
AI AIA 1264 Anguilla
AQ ATA 672 Antarctica
AG ATG 1268 Antigua & Barbuda
AR ARG 54 Argentina
AM ARM 374 Հայաստան
AW ABW 297 Aruba
AU AUS 61 Australia
AT AUT 43 Österreich
AZ AZE 994 Azərbaycan
BS BHS 1242 Bahamas
BH BHR 973 البحرين
BD BGD 880 Bangladesh
BB BRB 1246 Barbados
BY BLR 375 Беларусь
BE BEL 32 België
BZ BLZ 501 Belize
BJ BEN 229 Bénin
BM BMU 1441 Bermuda
BT BTN 975 འབྲུག་ཡུལ
BO BOL 591 Bolivia
BA BIH 387 Bosna i Hercegovina
BW BWA 267 Botswana
BR BRA 55 Brasil
IO IOT 246 British Indian Ocean Territory
VG VGB 1284 British Virgin Islands
BN BRN 673 Brunei
BG BGR 359 България
BF BFA 226 Burkina Faso
BI BDI 257 Burundi
KH KHM 855 កម្ពុជា
CM CMR 237 Cameroun
CA CAN 1 Canada
CV CPV 238 Cabo Verde
BQ BES 599 Caribisch Nederland
KY CYM 1345 Cayman Islands
CF CAF 236 République centrafricaine
TD TCD 235 Tchad
CL CHL 56 Chile
CN CHN 86 中国
CX CXR 61 Christmas Island
CC CCK 61 Cocos (Keeling) Islands
CO COL 57 Colombia
KM COM 269 Komori
CG COG 242 Congo
CD COD 243 République démocratique du Congo
CK COK 682 Cook Islands
CR CRI 506 Costa Rica
CI CIV 225 Côte d’Ivoire
HR HRV 385 Hrvatska
CU CUB 53 Cuba
CW CUW 599 Kòrsou
CY CYP 357 Κύπρος
CZ CZE 420 Česko
DK DNK 45 Danmark
DJ DJI 253 Djibouti
DM DMA 1767 Dominica
DO DOM 1 República Dominicana
EC ECU 593 Ecuador
EG EGY 20 مصر
SV SLV 503 El Salvador
GQ GNQ 240 Guinea Ecuatorial
ER ERI 291 ኤርትራ
EE EST 372 Eesti
SZ SWZ 268 Eswatini
ET ETH 251 ኢትዮጵያ
FK FLK 500 Falkland Islands
FO FRO 298 Føroyar
FJ FJI 679 Viti
FI FIN 358 Suomi
FR FRA 33 France
GF GUF 594 Guyane française
PF PYF 689 Polynésie française
GA GAB 241 Gabon
GM GMB 220 Gambia
GE GEO 995 საქართველო
DE DEU 49 Deutschland
GH GHA 233 Ghana
GI GIB 350 Gibraltar
GR GRC 30 Ελλάδα
GL GRL 299 Kalaallit Nunaat
GD GRD 1473 Grenada
GP GLP 590 Guadeloupe
GU GUM 1671 Guam
GT GTM 502 Guatemala
GG GGY 44 Guernsey
GN GIN 224 Guinée
GW GNB 245 Guiné-Bissau
GY GUY 592 Guyana
HT HTI 509 Haïti
HN HND 504 Honduras
HK HKG 852 香港
HU HUN 36 Magyarország
IS ISL 354 Ísland
IN IND 91 भारत
ID IDN 62 Indonesia
IR IRN 98 ایران
IQ IRQ 964 العراق
IE IRL 353 Éire
IM IMN 44 Isle of Man
IL ISR 972 ישראל
IT ITA 39 Italia
JM JAM 1876 Jamaica
JP JPN 81 日本
JE JEY 44 Jersey
JO JOR 962 الأردن
KZ KAZ 7 Қазақстан
KE KEN 254 Kenya
KI KIR 686 Kiribati
XK XKX 383 Kosovë
KW KWT 965 الكويت
KG KGZ 996 Кыргызстан
LA LAO 856 ລາວ
LV LVA 371 Latvija
LB LBN 961 لبنان
LS LSO 266 Lesotho
LR LBR 231 Liberia
LY LBY 218 ليبيا
LI LIE 423 Liechtenstein
LT LTU 370 Lietuva
LU LUX 352 Luxembourg
MO MAC 853 澳門
MG MDG 261 Madagasikara
MW MWI 265 Malawi
MY MYS 60 Malaysia
MV MDV 960 ދިވެހިރާއްޖެ
ML MLI 223 Mali
MT MLT 356 Malta
MH MHL 692 Marshall Islands
MQ MTQ 596 Martinique
MR MRT 222 موريتانيا
MU MUS 230 Mauritius
YT MYT 262 Mayotte
MX MEX 52 México
FM FSM 691 Micronesia
MD MDA 373 Moldova
MC MCO 377 Monaco
MN MNG 976 Монгол
ME MNE 382 Crna Gora
MS MSR 1664 Montserrat
MA MAR 212 المغرب
MZ MOZ 258 Moçambique
MM MMR 95 မြန်မာ
NA NAM 264 Namibia
NR NRU 674 Nauru
NP NPL 977 नेपाल
NL NLD 31 Nederland
NC NCL 687 Nouvelle-Calédonie
NZ NZL 64 New Zealand
NI NIC 505 Nicaragua
NE NER 227 Niger
NG NGA 234 Nigeria
NU NIU 683 Niue
NF NFK 672 Norfolk Island
KP PRK 850 북한
MK MKD 389 Северна Македонија
MP MNP 1670 Northern Mariana Islands
NO NOR 47 Norge
OM OMN 968 عمان
PK PAK 92 پاکستان
PW PLW 680 Belau
PS PSE 970 فلسطين
PA PAN 507 Panamá
PG PNG 675 Papua Niugini
PY PRY 595 Paraguay
PE PER 51 Perú
PH PHL 63 Pilipinas
PN PCN 64 Pitcairn Islands
PL POL 48 Polska
PT PRT 351 Portugal
PR PRI 1 Puerto Rico
QA QAT 974 قطر
RE REU 262 La Réunion
RO ROU 40 România
RU RUS 7 Россия
RW RWA 250 Rwanda
BL BLM 590 Saint-Barthélemy
SH SHN 290 St. Helena
KN KNA 1869 St. Kitts & Nevis
LC LCA 1758 St. Lucia
MF MAF 590 Saint-Martin
PM SPM 508 Saint-Pierre-et-Miquelon
VC VCT 1784 St. Vincent & Grenadines
WS WSM 685 Sāmoa
SM SMR 378 San Marino
ST STP 239 São Tomé e Príncipe
SA SAU 966 السعودية
SN SEN 221 Sénégal
RS SRB 381 Србија
SC SYC 248 Seychelles
SL SLE 232 Sierra Leone
SG SGP 65 Singapore
SX SXM 1721 Sint Maarten
SK SVK 421 Slovensko
SI SVN 386 Slovenija
SB SLB 677 Solomon Islands
SO SOM 252 Soomaaliya
ZA ZAF 27 South Africa
GS SGS 500 South Georgia & South Sandwich Islands
KR KOR 82 대한민국
SS SSD 211 جنوب السودان
ES ESP 34 España
LK LKA 94 ශ්‍රී ලංකාව
SD SDN 249 السودان
SR SUR 597 Suriname
SJ SJM 47 Svalbard og Jan Mayen
SE SWE 46 Sverige
CH CHE 41 Schweiz
SY SYR 963 سوريا
TW TWN 886 台灣
TJ TJK 992 Тоҷикистон
TZ TZA 255 Tanzania
TH THA 66 ไทย
TL TLS 670 Timor-Leste
TG TGO 228 Togo
TK TKL 690 Tokelau
TO TON 676 Tonga
TT TTO 1868 Trinidad & Tobago
TN TUN 216 تونس
TR TUR 90 Türkiye
TM TKM 993 Türkmenistan
TC TCA 1649 Turks & Caicos Islands
TV TUV 688 Tuvalu
VI VIR 1340 U.S. Virgin Islands
UG UGA 256 Uganda
UA UKR 380 Україна
AE ARE 971 الإمارات
GB GBR 44 United Kingdom
US USA 1 United States
UY URY 598 Uruguay
UZ UZB 998 Oʻzbekiston
VU VUT 678 Vanuatu
VA VAT 39 Città del Vaticano
VE VEN 58 Venezuela
VN VNM 84 Việt Nam
WF WLF 681 Wallis-et-Futuna
EH ESH 212 الصحراء الغربية
YE YEM 967 اليمن
ZM ZMB 260 Zambia
ZW ZWE 263 Zimbabwe
`
  .trim()
  .split('\n')
  .map((line) => {
    // Single spaces separate the columns, and whatever follows the third one is the name. "AG ATG
    // 1268 Antigua & Barbuda" leaves three pieces for `name`, which are joined again below. A
    // doubled space between columns would shift the fields by one, so new rows must keep this
    // form.
    const [code = '', iso3Code = '', dialCode = '', ...name] = line.split(' ');
    return { name: name.join(' '), code, iso3Code, dialCode: `+${dialCode}` };
  });

/** Finds the first country with this ISO code, dial code or name. */
export function findCountry(text: string | undefined) {
  // Takes the first match in table order: "+44" gives Guernsey, because its row comes before those
  // of the Isle of Man, Jersey and the United Kingdom. Callers that know the exact country should
  // pass its ISO code instead.
  return text === undefined ? undefined : countries.find((country) => isCountry(country, text));
}

/**
 * Compares whole texts only, and of the names only the native one: "Deutschland" matches,
 * "Germany" doesn't. A dial code needs its plus sign, so "880" matches nothing.
 */
export function isCountry({ code, dialCode, name }: Country, text: string) {
  const wanted = text.toUpperCase();
  return code === wanted || dialCode === text || name.toUpperCase() === wanted;
}

/**
 * Made once and shared, since a search asks for two names of each country, which is nearly 500
 * lookups for every typed letter. The keys must cover every `LanguageCode`, because `countryName`
 * uses the language as the key.
 */
const namesIn = {
  bn: new Intl.DisplayNames('bn', { type: 'region' }),
  en: new Intl.DisplayNames('en', { type: 'region' }),
};

export function countryName(country: Country, language: LanguageCode) {
  // `of` throws a `RangeError` for a text that isn't shaped like a region code, so each code in
  // the table has to be two letters.
  return namesIn[language].of(country.code) ?? country.name;
}

/**
 * Finds countries by a part of their code, dial code or name, in Bengali, English or their own language; best
 * matches first.
 */
export function searchCountries(text: string) {
  // The typed text and the known texts must go through the same `plain`, or they couldn't be
  // compared. This is how "osterr" finds "Österreich" and "৮৮০" finds "+880". If nothing is left
  // of the typed text, every country matches, as each text starts with an empty one.
  const wanted = plain(text.trim());
  const found: Country[] = [];
  const alsoFound: Country[] = [];
  for (const country of countries) {
    const known = [
      country.name,
      countryName(country, 'bn'),
      countryName(country, 'en'),
      country.code,
      country.dialCode,
    ];
    const texts = known.map(plain);
    // The `else` keeps a country from appearing twice. For "in", India lands in `found` by its
    // code "IN", while China lands in `alsoFound`, since "in" is only in the middle of its English
    // name. The inner `text` is one of the country's own texts and hides the parameter.
    if (texts.some((text) => text.startsWith(wanted))) found.push(country);
    else if (texts.some((text) => text.includes(wanted))) alsoFound.push(country);
  }
  return [...found, ...alsoFound];
}

/*
 * Turns a text table into a list of places in Dhaka, Chattogram and five other towns, with names
 * in Bangla and English. The work happens once, when the module loads: the table is cut into
 * lines, each line into cells, and the cells become a `KnownPlace`. The first cell of a row is a
 * key of `cities`, so a new town needs an entry there before a row can use it. Ids are built from
 * the English names, and the sample data looks places up by them, such as `place-gec-circle`, so
 * renaming a place in the table also changes its id.
 */
import { say, type Words } from '../words.ts';

export interface KnownPlace {
  /**
   * Derived from the English name, so that name must be unique in the table. Two rows with the
   * same one would share an id.
   */
  id: string;
  name: Words;
  road: Words;
  area: Words;
  city: Words;
  /**
   * Kept as the text of the cell and never turned into a number, unlike the coordinates.
   */
  postcode: string;
  /**
   * Decimal degrees, north of the equator when positive. The table holds latitude before
   * longitude.
   */
  latitude: number;
  longitude: number;
}

/**
 * The keys are what the first cell of a table row holds. Rows with the same key share one `Words`
 * object, so changing it through one place would change the others, too.
 */
const cities = {
  dhaka: say('ঢাকা', 'Dhaka'),
  chattogram: say('চট্টগ্রাম', 'Chattogram'),
  savar: say('সাভার', 'Savar'),
  gazipur: say('গাজীপুর', 'Gazipur'),
  narayanganj: say('নারায়ণগঞ্জ', 'Narayanganj'),
  sylhet: say('সিলেট', 'Sylhet'),
  coxs: say('কক্সবাজার', "Cox's Bazar"),
};

// City, place, road and area in both languages, postcode, latitude, longitude. The last five are in no zone.
const table = `
dhaka | গুলশান ১ চত্বর | Gulshan 1 Circle | গুলশান অ্যাভিনিউ | Gulshan Avenue | গুলশান | Gulshan | 1212 | 23.7808 | 90.4168
dhaka | গুলশান ২ চত্বর | Gulshan 2 Circle | গুলশান অ্যাভিনিউ | Gulshan Avenue | গুলশান | Gulshan | 1212 | 23.7949 | 90.4143
dhaka | বনানী ১১ নম্বর সড়ক | Banani Road 11 | সড়ক ১১ | Road 11 | বনানী | Banani | 1213 | 23.7937 | 90.4066
dhaka | বনানী রেলওয়ে স্টেশন | Banani Railway Station | বিমানবন্দর সড়ক | Airport Road | বনানী | Banani | 1213 | 23.7944 | 90.4008
dhaka | হাতিরঝিল | Hatirjheel | হাতিরঝিল লিংক রোড | Hatirjheel Link Road | তেজগাঁও | Tejgaon | 1208 | 23.7725 | 90.4102
dhaka | যমুনা ফিউচার পার্ক | Jamuna Future Park | প্রগতি সরণি | Progoti Sarani | কুড়িল | Kuril | 1229 | 23.8136 | 90.4241
dhaka | বসুন্ধরা আবাসিক এলাকা | Bashundhara Residential Area | উম্মে কুলসুম সড়ক | Umme Kulsum Road | বসুন্ধরা | Bashundhara | 1229 | 23.8196 | 90.4326
dhaka | হযরত শাহজালাল আন্তর্জাতিক বিমানবন্দর | Hazrat Shahjalal International Airport | বিমানবন্দর সড়ক | Airport Road | কুর্মিটোলা | Kurmitola | 1229 | 23.8513 | 90.4007
dhaka | উত্তরা সেক্টর ৭ | Uttara Sector 7 | রবীন্দ্র সরণি | Rabindra Sarani | উত্তরা | Uttara | 1230 | 23.8689 | 90.3961
dhaka | উত্তরা উত্তর মেট্রো স্টেশন | Uttara North Metro Station | দিয়াবাড়ি সড়ক | Diabari Road | উত্তরা | Uttara | 1230 | 23.8694 | 90.3672
dhaka | মিরপুর ১০ চত্বর | Mirpur 10 Circle | বেগম রোকেয়া সরণি | Begum Rokeya Sarani | মিরপুর | Mirpur | 1216 | 23.8069 | 90.3687
dhaka | শেরেবাংলা জাতীয় স্টেডিয়াম | Sher-e-Bangla National Stadium | মিরপুর রোড | Mirpur Road | মিরপুর | Mirpur | 1216 | 23.8067 | 90.3636
dhaka | জাতীয় চিড়িয়াখানা | National Zoo | চিড়িয়াখানা রোড | Zoo Road | মিরপুর | Mirpur | 1216 | 23.8125 | 90.3445
dhaka | মোহাম্মদপুর টাউন হল | Mohammadpur Town Hall | তাজমহল রোড | Taj Mahal Road | মোহাম্মদপুর | Mohammadpur | 1207 | 23.7589 | 90.3657
dhaka | জাপান গার্ডেন সিটি | Japan Garden City | রিং রোড | Ring Road | মোহাম্মদপুর | Mohammadpur | 1207 | 23.7651 | 90.3573
dhaka | জাতীয় সংসদ ভবন | National Parliament House | মানিক মিয়া অ্যাভিনিউ | Manik Mia Avenue | শেরেবাংলা নগর | Sher-e-Bangla Nagar | 1207 | 23.7626 | 90.3786
dhaka | ফার্মগেট | Farmgate | কাজী নজরুল ইসলাম অ্যাভিনিউ | Kazi Nazrul Islam Avenue | তেজগাঁও | Tejgaon | 1215 | 23.758 | 90.3897
dhaka | কারওয়ান বাজার | Karwan Bazar | কাজী নজরুল ইসলাম অ্যাভিনিউ | Kazi Nazrul Islam Avenue | কারওয়ান বাজার | Karwan Bazar | 1215 | 23.7511 | 90.3937
dhaka | মধ্য বাড্ডা | Middle Badda | প্রগতি সরণি | Progoti Sarani | বাড্ডা | Badda | 1212 | 23.7809 | 90.4267
dhaka | রামপুরা টিভি সেন্টার | Rampura TV Centre | ডিআইটি রোড | DIT Road | রামপুরা | Rampura | 1219 | 23.7637 | 90.4196
dhaka | ধানমন্ডি লেক | Dhanmondi Lake | সড়ক ৩২ | Road 32 | ধানমন্ডি | Dhanmondi | 1209 | 23.7507 | 90.3775
dhaka | ধানমন্ডি ২৭ | Dhanmondi 27 | সাত মসজিদ রোড | Satmasjid Road | ধানমন্ডি | Dhanmondi | 1209 | 23.7545 | 90.3727
dhaka | নিউ মার্কেট | New Market | মিরপুর রোড | Mirpur Road | আজিমপুর | Azimpur | 1205 | 23.7333 | 90.3838
dhaka | ঢাকা বিশ্ববিদ্যালয় | University of Dhaka | নীলক্ষেত রোড | Nilkhet Road | শাহবাগ | Shahbagh | 1000 | 23.734 | 90.3928
dhaka | শাহবাগ | Shahbagh | কাজী নজরুল ইসলাম অ্যাভিনিউ | Kazi Nazrul Islam Avenue | শাহবাগ | Shahbagh | 1000 | 23.7381 | 90.3957
dhaka | মতিঝিল শাপলা চত্বর | Motijheel Shapla Circle | ইনার সার্কুলার রোড | Inner Circular Road | মতিঝিল | Motijheel | 1000 | 23.7266 | 90.4217
dhaka | কমলাপুর রেলওয়ে স্টেশন | Kamalapur Railway Station | আউটার সার্কুলার রোড | Outer Circular Road | কমলাপুর | Kamalapur | 1217 | 23.7322 | 90.4262
dhaka | লালবাগ কেল্লা | Lalbagh Fort | লালবাগ রোড | Lalbagh Road | লালবাগ | Lalbagh | 1211 | 23.7189 | 90.3882
dhaka | আহসান মঞ্জিল | Ahsan Manzil | ইসলামপুর রোড | Islampur Road | পুরান ঢাকা | Old Dhaka | 1100 | 23.7086 | 90.406
dhaka | যাত্রাবাড়ী চৌরাস্তা | Jatrabari Crossing | ঢাকা-চট্টগ্রাম মহাসড়ক | Dhaka-Chattogram Highway | যাত্রাবাড়ী | Jatrabari | 1204 | 23.7104 | 90.4349
chattogram | জিইসি মোড় | GEC Circle | সিডিএ অ্যাভিনিউ | CDA Avenue | নাসিরাবাদ | Nasirabad | 4000 | 22.359 | 91.8215
chattogram | আগ্রাবাদ বাণিজ্যিক এলাকা | Agrabad Commercial Area | শেখ মুজিব রোড | Sheikh Mujib Road | আগ্রাবাদ | Agrabad | 4100 | 22.3253 | 91.8117
chattogram | চট্টগ্রাম রেলওয়ে স্টেশন | Chattogram Railway Station | স্টেশন রোড | Station Road | কোতোয়ালী | Kotwali | 4000 | 22.3329 | 91.829
chattogram | ফয়'স লেক | Foy's Lake | জাকির হোসেন রোড | Zakir Hossain Road | খুলশী | Khulshi | 4202 | 22.3686 | 91.7958
chattogram | হালিশহর | Halishahar | পোর্ট কানেক্টিং রোড | Port Connecting Road | হালিশহর | Halishahar | 4216 | 22.3283 | 91.782
chattogram | পতেঙ্গা সমুদ্রসৈকত | Patenga Beach | সিটি আউটার রিং রোড | City Outer Ring Road | পতেঙ্গা | Patenga | 4204 | 22.2352 | 91.7914
savar | জাতীয় স্মৃতিসৌধ | National Martyrs Memorial | ঢাকা-আরিচা মহাসড়ক | Dhaka-Aricha Highway | সাভার | Savar | 1344 | 23.9113 | 90.2548
gazipur | গাজীপুর চৌরাস্তা | Gazipur Crossing | ঢাকা-ময়মনসিংহ মহাসড়ক | Dhaka-Mymensingh Highway | জয়দেবপুর | Joydebpur | 1702 | 23.989 | 90.3823
narayanganj | পানাম নগর | Panam City | পানাম সড়ক | Panam Road | সোনারগাঁও | Sonargaon | 1440 | 23.6562 | 90.6031
sylhet | জিন্দাবাজার | Zindabazar | জিন্দাবাজার সড়ক | Zindabazar Road | জিন্দাবাজার | Zindabazar | 3100 | 24.8949 | 91.8687
coxs | লাবণী সৈকত | Laboni Beach | সৈকত সড়ক | Beach Road | কলাতলী | Kolatoli | 4700 | 21.4272 | 91.9702
`;

/**
 * The text starts and ends with a line break. Without `trim`, the first and last pieces would be
 * empty lines, and each would become a place with the id `place-`, no city and coordinates that
 * are NaN.
 */
export const places: KnownPlace[] = table
  .trim()
  .split('\n')
  .map((line) => {
    // The cells are taken by position, with Bangla before English in each pair. The separator is a
    // bar with one space on both sides, so a row with other spacing would shift the cells after
    // it. The empty defaults only satisfy the types when a cell is absent; they don't reject the
    // row.
    const [
      city = '',
      nameBn = '',
      name = '',
      roadBn = '',
      road = '',
      areaBn = '',
      area = '',
      postcode = '',
      lat,
      lon,
    ] = line.split(' | ');
    // Each run of characters other than a to z and 0 to 9 becomes one hyphen, after lower-casing.
    // `Gulshan 1 Circle` gives `place-gulshan-1-circle`, and `Foy's Lake` gives
    // `place-foy-s-lake`. The cast on `city` turns off the compiler's check of the key, so a
    // misspelt one would leave `city` undefined at run time.
    return {
      id: `place-${name.toLowerCase().replaceAll(/[^a-z0-9]+/g, '-')}`,
      name: say(nameBn, name),
      road: say(roadBn, road),
      area: say(areaBn, area),
      city: cities[city as keyof typeof cities],
      postcode,
      latitude: Number(lat),
      longitude: Number(lon),
    };
  });

/*
 * Holds the services on offer as plain data in three levels: categories contain subcategories,
 * which contain services with their priced variants. The small builders service and sub turn short
 * argument lists into these shapes and join the Bengali and English names with say. Labels and
 * promises that occur often are constants, so that their wording stays the same wherever they
 * appear. The catalogue is built as soon as the module loads, so the builders and constants have
 * to stand above it; a const used before its line has run throws a ReferenceError.
 */
import { say, type Text, type Words } from '../words.ts';

export interface ServiceSeed {
  /**
   * Slugs are lower-case words joined by hyphens. No slug occurs twice in the catalogue, not even
   * across the three levels, and a new entry should keep to that. They do not always follow the
   * English name: "ac-fitting" is shown as "New AC installation".
   */
  slug: string;
  name: Text;
  /**
   * Each pair is a label and the full price for that choice, not a surcharge on the first one: a
   * plain light costs 150 and a chandelier 900. The order is not always from cheap to dear, since
   * the men's haircut lists adults at 350 before children at 250. Code that needs the lowest price
   * has to compare them all.
   */
  variants: [name: Text, price: number][];
}

/**
 * A group of related services that share the same promises. It is the middle level, so it carries
 * no price and no tax: prices sit on the variants below it and tax on the category above it.
 */
export interface SubCategorySeed {
  slug: string;
  name: Words;
  /**
   * These lines hold for each service in the group, so a promise belongs here only if all of them
   * keep it. The seven-day warranty under "wiring", for example, covers switches, short circuits,
   * circuit breakers and doorbells alike. A service with other terms needs a group of its own.
   */
  includes: Text[];
  services: ServiceSeed[];
}

/**
 * The top level of the catalogue. The search words complement the name and need not match between
 * the languages: plumbing has three Bengali terms but only "plumber" in English. Leaving out
 * dhakaOnly means the category is not limited to Dhaka; of the present entries only "moving" sets
 * it.
 */
export interface CategorySeed {
  slug: string;
  name: Text;
  /** Everyday words for the work and for the people who do it. The search finds the services by them. */
  searchWords: Text;
  /**
   * One rate applies to the whole category, as neither a subcategory nor a service can set its
   * own. It need not be a whole number: AC servicing, painting and moving have 7.5 and the others
   * 5.
   */
  tax: number;
  /** Not offered in Chattogram yet. */
  dhakaOnly?: boolean;
  subs: SubCategorySeed[];
}

/**
 * The variants are rest arguments, so a service takes one or more pairs after its names without an
 * outer array. service('sofa-cleaning', ..., [seats3, 900], [seats5, 1400]) gives a list of two
 * variants. The type would also accept no pair at all, which would leave a service without a
 * price, so pass at least one.
 */
const service = (slug: string, bn: string, en: string, ...variants: [Text, number][]): ServiceSeed => ({
  slug,
  name: say(bn, en),
  variants,
});
/**
 * The promises are one array argument and the services are the rest arguments after it, so the
 * array has to come fourth even if it holds a single line, as under "mehendi". The return type is
 * not declared; the result is checked against SubCategorySeed where it is placed in the catalogue.
 */
const sub = (slug: string, bn: string, en: string, includes: Text[], ...services: ServiceSeed[]) => ({
  slug,
  name: say(bn, en),
  includes,
  services,
});

/**
 * Stands for a price for the whole job, whatever its size, and is the single variant of the
 * services that use it. Clearing a blocked drain costs 600 in this way.
 */
const one = say('প্রতি কাজ', 'Per job');
/**
 * Stands for a price for one item, in contrast to the price for a whole job above. Window cleaning
 * at 150 is meant for each window, so three windows come to 450 before tax.
 */
const piece = say('প্রতিটি', 'Each');
/**
 * The three room sizes cover homes of one to five rooms without gap or overlap, and each has a
 * price of its own: deep cleaning costs 2500, 3800 or 5500. Not all services offer the three of
 * them. Bed bug control and packing only stop at three rooms.
 */
const small = say('১–২ রুম', '1–2 rooms');
const middle = say('৩ রুম', '3 rooms');
const large = say('৪–৫ রুম', '4–5 rooms');
/**
 * The tonnages are for AC work whose price depends on the size of the unit, such as a gas refill
 * at 2200, 2600 or 3200. Work that costs the same for any size, such as the check-up at 400, uses
 * the label for a single item instead.
 */
const ton1 = say('১ টন', '1 ton');
const ton15 = say('১.৫ টন', '1.5 ton');
const ton2 = say('২ টন', '2 ton');
/**
 * Sofas are priced by seats and not by the general sizes below: 900 for three seats and 1400 for
 * five.
 */
const seats3 = say('৩ আসন', '3 seats');
const seats5 = say('৫ আসন', '5 seats');
/**
 * Despite its name, this is the label "Small", for things measured by size and not by rooms. Short
 * hair under the hair spa has its own label.
 */
const short = say('ছোট', 'Small');
/**
 * Carpets are the only service with this middle step, at 600, 1000 and 1600. Kitchens, roofs and
 * furniture polish go straight from small to large.
 */
const medium = say('মাঝারি', 'Medium');
/**
 * The men's haircut uses the same Bengali word in the sense of "Adult". It has its own label
 * there, because this one would show "Large" in English.
 */
const big = say('বড়', 'Large');

const tools = say('সব যন্ত্রপাতি সঙ্গে আনা হয়', 'All tools are brought along');
/**
 * The two warranty lines are alternatives, and no group lists both. This shorter one goes with
 * wiring, fans and lights, leaks and taps, AC servicing, and doors and locks.
 */
const warranty7 = say('৭ দিনের কাজের ওয়ারেন্টি', '7 days of warranty on the work');
/**
 * The longer term goes with AC fixing and installation, bathroom fittings, damp treatment,
 * refrigerators, washing machines, and cockroach and ant control. Termite control promises a whole
 * year and so has its own text.
 */
const warranty30 = say('৩০ দিনের কাজের ওয়ারেন্টি', '30 days of warranty on the work');
/**
 * Says that the price already covers the materials, so it must not be given to a group where they
 * cost extra. The water tank group, though also cleaning, does not list it.
 */
const materials = say('পরিষ্কারের উপকরণ দামের মধ্যে', 'Cleaning materials are included');
/**
 * Used where the fault or the damage has to be found first, as with repairs, damp walls and
 * termites.
 */
const check = say('আগে পরীক্ষা, পরে কাজ', 'A check before any work');
/**
 * Tells the customer that the listed price is for the work alone. A compressor replacement at 1800
 * therefore does not include the compressor. Any group whose prices leave out spare parts needs
 * this line, or the price reads as complete.
 */
const parts = say('যন্ত্রাংশের দাম আলাদা', 'Spare parts are charged separately');
const tidy = say('কাজ শেষে জায়গা গুছিয়ে দেওয়া হয়', 'The place is left tidy');
/**
 * Listed by all three electrical groups, as the plumber's line below is by all three plumbing
 * groups. A new group in either category has to add its line itself, because nothing is inherited
 * from the category.
 */
const electrician = say('অভিজ্ঞ ইলেকট্রিশিয়ান আসেন', 'An experienced electrician comes');
const plumber = say('অভিজ্ঞ প্লাম্বার আসেন', 'An experienced plumber comes');
/**
 * For beauty work with equipment that touches the skin or hair. The mehendi group does not list it
 * and names its henna instead.
 */
const hygienic = say('নতুন ও জীবাণুমুক্ত সরঞ্জাম', 'New, disinfected equipment');

/**
 * The annotation makes the compiler check the nested entries, including that each variant is a
 * pair of label and price. To add a service, place it in the group whose promises and tax fit it.
 * A label or promise used only once is written in place with say, as with the tank sizes of 1000
 * and 3000 litres; one that several groups need belongs with the constants above. Prices are plain
 * numbers without a currency, and the underscore in 15_000 is only for reading.
 */
export const catalogue: CategorySeed[] = [
  {
    slug: 'cleaning',
    name: say('পরিচ্ছন্নতা', 'Cleaning'),
    searchWords: say('ক্লিনার, বুয়া, ঘর মোছা, ঝাড়ু দেওয়া, ধোয়ামোছা', 'cleaner, maid, mopping, sweeping'),
    tax: 5,
    subs: [
      sub(
        'home-cleaning',
        'বাসা পরিষ্কার',
        'Home cleaning',
        [materials, tools, tidy],
        service(
          'deep-cleaning',
          'পুরো বাসা ডিপ ক্লিনিং',
          'Full home deep cleaning',
          [small, 2500],
          [middle, 3800],
          [large, 5500],
        ),
        service(
          'regular-cleaning',
          'নিয়মিত ঘর পরিষ্কার',
          'Regular home cleaning',
          [small, 900],
          [middle, 1300],
          [large, 1800],
        ),
        service(
          'move-in-cleaning',
          'নতুন বাসায় ওঠার আগে দেয়াল, মেঝে, জানালা ও আলমারিসহ সম্পূর্ণ পরিচ্ছন্নতা',
          'Complete cleaning before you move in, with walls, floors, windows and cupboards',
          [small, 3200],
          [middle, 4600],
          [large, 6500],
        ),
        service('window-cleaning', 'জানালার কাচ পরিষ্কার', 'Window cleaning', [piece, 150]),
      ),
      sub(
        'kitchen-bathroom',
        'রান্নাঘর ও বাথরুম',
        'Kitchen and bathroom',
        [materials, say('তেল-চিটচিটে দাগ দূর করা', 'Grease and stains removed')],
        service('kitchen-cleaning', 'রান্নাঘর ডিপ ক্লিনিং', 'Kitchen deep cleaning', [short, 1200], [big, 1900]),
        service('bathroom-cleaning', 'বাথরুম ডিপ ক্লিনিং', 'Bathroom deep cleaning', [piece, 700]),
        service('kitchen-hood-cleaning', 'কিচেন হুড ও চুলা পরিষ্কার', 'Kitchen hood and stove cleaning', [
          piece,
          850,
        ]),
      ),
      sub(
        'sofa-carpet',
        'সোফা ও কার্পেট',
        'Sofa and carpet',
        [materials, say('৪ ঘণ্টায় শুকিয়ে যায়', 'Dry within 4 hours')],
        service('sofa-cleaning', 'সোফা শ্যাম্পু ওয়াশ', 'Sofa shampoo wash', [seats3, 900], [seats5, 1400]),
        service(
          'carpet-cleaning',
          'কার্পেট পরিষ্কার',
          'Carpet cleaning',
          [short, 600],
          [medium, 1000],
          [big, 1600],
        ),
        service('mattress-cleaning', 'ম্যাট্রেস পরিষ্কার', 'Mattress cleaning', [piece, 800]),
      ),
      sub(
        'water-tank',
        'পানির ট্যাংক',
        'Water tank',
        [tools, say('জীবাণুমুক্ত করা হয়', 'Disinfected')],
        service(
          'rooftop-tank-cleaning',
          'ছাদের পানির ট্যাংক পরিষ্কার',
          'Rooftop tank cleaning',
          [say('১০০০ লিটার', '1000 litres'), 900],
          [say('৩০০০ লিটার', '3000 litres'), 1600],
        ),
        service('reservoir-cleaning', 'ভূগর্ভস্থ রিজার্ভার পরিষ্কার', 'Underground reservoir cleaning', [one, 3500]),
      ),
    ],
  },
  {
    slug: 'electrical',
    name: say('বিদ্যুতের কাজ', 'Electrician'),
    searchWords: say('ইলেকট্রিশিয়ান, ইলেকট্রিক মিস্ত্রি, কারেন্ট মিস্ত্রি', 'electrical work'),
    tax: 5,
    subs: [
      sub(
        'wiring',
        'ওয়্যারিং ও সুইচ',
        'Wiring and switches',
        [electrician, check, tools, warranty7],
        service('switch-repair', 'সুইচ ও সকেট মেরামত', 'Switch and socket repair', [piece, 150]),
        service('short-circuit-repair', 'শর্ট সার্কিট খুঁজে মেরামত', 'Short circuit search and repair', [one, 600]),
        service('circuit-breaker', 'সার্কিট ব্রেকার বদল', 'Circuit breaker replacement', [piece, 350]),
        service('doorbell', 'কলিং বেল লাগানো', 'Doorbell installation', [piece, 200]),
      ),
      sub(
        'fans-lights',
        'ফ্যান ও লাইট',
        'Fans and lights',
        [electrician, tools, warranty7],
        service('ceiling-fan-installation', 'সিলিং ফ্যান লাগানো', 'Ceiling fan installation', [piece, 300]),
        service('fan-repair', 'ফ্যান মেরামত', 'Fan repair', [piece, 350]),
        service(
          'light-installation',
          'লাইট ও ঝাড়বাতি লাগানো',
          'Light and chandelier installation',
          [say('সাধারণ লাইট', 'Plain light'), 150],
          [say('ঝাড়বাতি', 'Chandelier'), 900],
        ),
      ),
      sub(
        'backup-power',
        'আইপিএস ও জেনারেটর',
        'Backup power',
        [electrician, check, parts],
        service('ips-servicing', 'আইপিএস সার্ভিসিং', 'IPS servicing', [one, 700]),
        service('ips-installation', 'আইপিএস সংযোগ', 'IPS installation', [one, 1500]),
        service('generator-servicing', 'জেনারেটর সার্ভিসিং', 'Generator servicing', [one, 2500]),
      ),
    ],
  },
  {
    slug: 'plumbing',
    name: say('পানির লাইন', 'Plumbing'),
    searchWords: say('প্লাম্বার, পানির মিস্ত্রি, কল মিস্ত্রি', 'plumber'),
    tax: 5,
    subs: [
      sub(
        'leaks-taps',
        'লিক ও কল',
        'Leaks and taps',
        [plumber, check, parts, warranty7],
        service('tap-repair', 'পানির কল মেরামত বা বদল', 'Tap repair or replacement', [piece, 250]),
        service('leak-repair', 'পাইপের লিক মেরামত', 'Pipe leak repair', [one, 500]),
        service('drain-unblocking', 'বন্ধ ড্রেন খোলা', 'Drain unblocking', [one, 600]),
      ),
      sub(
        'bathroom-fittings',
        'বাথরুম ফিটিংস',
        'Bathroom fittings',
        [plumber, tools, warranty30],
        service('basin-installation', 'বেসিন লাগানো', 'Basin installation', [piece, 900]),
        service('commode-installation', 'কমোড লাগানো', 'Commode installation', [piece, 1600]),
        service('geyser-installation', 'গিজার লাগানো', 'Geyser installation', [piece, 1000]),
        service('water-filter', 'পানির ফিল্টার লাগানো', 'Water filter installation', [piece, 500]),
      ),
      sub(
        'pumps',
        'পানির পাম্প',
        'Water pumps',
        [plumber, check, parts],
        service('pump-repair', 'পানির পাম্প মেরামত', 'Water pump repair', [one, 900]),
        service('pump-installation', 'পানির পাম্প বসানো', 'Water pump installation', [one, 1400]),
      ),
    ],
  },
  {
    slug: 'ac-repair',
    name: say('এসি সার্ভিস', 'AC servicing'),
    searchWords: say('এসি মিস্ত্রি, এয়ার কন্ডিশনার', 'air conditioner'),
    tax: 7.5,
    subs: [
      sub(
        'ac-servicing',
        'এসি সার্ভিসিং',
        'AC cleaning',
        [tools, say('ইনডোর ও আউটডোর দুটিই', 'Indoor and outdoor unit'), warranty7],
        service(
          'ac-basic-servicing',
          'এসি বেসিক সার্ভিস',
          'AC basic service',
          [ton1, 500],
          [ton15, 600],
          [ton2, 700],
        ),
        service('ac-jet-wash', 'এসি জেট ওয়াশ', 'AC jet wash', [ton1, 900], [ton15, 1000], [ton2, 1200]),
        service(
          'ac-master-service',
          'এসি মাস্টার সার্ভিস',
          'AC master service',
          [ton1, 1800],
          [ton15, 2000],
          [ton2, 2300],
        ),
      ),
      sub(
        'ac-fixing',
        'এসি মেরামত',
        'AC fixing',
        [check, parts, warranty30],
        service('ac-checkup', 'এসি চেকআপ', 'AC check-up', [piece, 400]),
        service('ac-gas-refill', 'এসির গ্যাস ভরা', 'AC gas refill', [ton1, 2200], [ton15, 2600], [ton2, 3200]),
        service('ac-water-drop', 'এসি থেকে পানি পড়া বন্ধ', 'AC water leak repair', [piece, 800]),
      ),
      sub(
        'ac-installation',
        'এসি বসানো',
        'AC installation',
        [tools, warranty30],
        service(
          'ac-fitting',
          'নতুন এসি বসানো',
          'New AC installation',
          [ton1, 2500],
          [ton15, 2800],
          [ton2, 3500],
        ),
        service('ac-shifting', 'এসি খুলে অন্যখানে বসানো', 'AC removal and reinstallation', [piece, 3800]),
      ),
    ],
  },
  {
    slug: 'beauty',
    name: say('সাজসজ্জা', 'Beauty'),
    searchWords: say('পার্লার, বিউটিশিয়ান, নাপিত', 'parlour, beautician, barber'),
    tax: 5,
    subs: [
      sub(
        'facial-spa',
        'ফেসিয়াল ও স্পা',
        'Facial and spa',
        [hygienic, say('নারী বিউটিশিয়ান', 'Female beauticians')],
        service('gold-facial', 'গোল্ড ফেসিয়াল', 'Gold facial', [one, 1500]),
        service(
          'hair-spa',
          'হেয়ার স্পা',
          'Hair spa',
          [say('ছোট চুল', 'Short hair'), 1000],
          [say('লম্বা চুল', 'Long hair'), 1500],
        ),
        service('manicure-pedicure', 'মেনিকিউর ও পেডিকিউর', 'Manicure and pedicure', [one, 1100]),
      ),
      sub(
        'makeup',
        'মেকআপ',
        'Make-up',
        [hygienic, say('আপনার পছন্দের ধরন', 'In the style you like')],
        service('party-makeup', 'পার্টি মেকআপ', 'Party make-up', [one, 2500]),
        service(
          'bridal-makeup',
          'বউ সাজ',
          'Bridal make-up',
          [say('আকদ', 'Akdh'), 8000],
          [say('বিয়ে', 'Wedding'), 15_000],
        ),
      ),
      sub(
        'mehendi',
        'মেহেদি',
        'Mehendi',
        [say('খাঁটি অর্গানিক মেহেদি', 'Pure organic henna')],
        service(
          'party-mehendi',
          'পার্টি মেহেদি',
          'Party mehendi',
          [say('এক হাত', 'One hand'), 400],
          [say('দুই হাত', 'Both hands'), 700],
        ),
        service('bridal-mehendi', 'ব্রাইডাল মেহেদি', 'Bridal mehendi', [one, 3500]),
      ),
      sub(
        'mens-grooming',
        'ছেলেদের গ্রুমিং',
        "Men's grooming",
        [hygienic, tidy],
        service(
          'haircut-men',
          'বাসায় চুল কাটা',
          'Haircut at home',
          [say('বড়', 'Adult'), 350],
          [say('শিশু', 'Child'), 250],
        ),
        service('beard-styling', 'দাড়ি স্টাইলিং', 'Beard styling', [one, 250]),
        service('mens-facial', 'ছেলেদের ফেসিয়াল', "Men's facial", [one, 900]),
      ),
    ],
  },
  {
    slug: 'painting',
    name: say('রং করা', 'Painting'),
    searchWords: say('রং মিস্ত্রি, চুনকাম', 'painter, whitewash'),
    tax: 7.5,
    subs: [
      sub(
        'wall-painting',
        'দেয়াল রং',
        'Wall painting',
        [say('আসবাব ঢেকে কাজ', 'Furniture is covered'), tidy],
        service(
          'interior-painting',
          'ঘরের ভেতর রং',
          'Interior painting',
          [small, 9000],
          [middle, 14_000],
          [large, 20_000],
        ),
        service('single-wall-painting', 'এক দেয়াল রং', 'One wall in a new colour', [piece, 2200]),
        service('illusion-painting', 'ইলিউশন পেইন্ট', 'Illusion paint', [piece, 4500]),
      ),
      sub(
        'damp-treatment',
        'নোনা ও ড্যাম্প',
        'Damp treatment',
        [check, warranty30],
        service('damp-proofing', 'দেয়ালের ড্যাম্প সারানো', 'Wall damp proofing', [piece, 3000]),
        service('roof-waterproofing', 'ছাদ ওয়াটারপ্রুফিং', 'Roof waterproofing', [short, 12_000], [big, 22_000]),
      ),
    ],
  },
  {
    slug: 'appliance-repair',
    name: say('যন্ত্র মেরামত', 'Appliance repair'),
    searchWords: say('মেকানিক, ফ্রিজ মিস্ত্রি, টিভি মিস্ত্রি', 'mechanic, fridge'),
    tax: 5,
    subs: [
      sub(
        'refrigerator',
        'ফ্রিজ',
        'Refrigerator',
        [check, parts, warranty30],
        service('fridge-checkup', 'ফ্রিজ চেকআপ', 'Refrigerator check-up', [piece, 400]),
        service('fridge-gas', 'ফ্রিজের গ্যাস ভরা', 'Refrigerator gas refill', [piece, 2200]),
        service('fridge-compressor', 'কম্প্রেসর বদল', 'Compressor replacement', [piece, 1800]),
      ),
      sub(
        'washing-machine',
        'ওয়াশিং মেশিন',
        'Washing machine',
        [check, parts, warranty30],
        service('washing-machine-repair', 'ওয়াশিং মেশিন মেরামত', 'Washing machine repair', [piece, 700]),
        service('washing-machine-installation', 'ওয়াশিং মেশিন বসানো', 'Washing machine installation', [
          piece,
          600,
        ]),
      ),
      sub(
        'tv-oven',
        'টিভি ও ওভেন',
        'TV and oven',
        [check, parts],
        service('tv-repair', 'টিভি মেরামত', 'TV repair', [piece, 600]),
        service('tv-mounting', 'দেয়ালে টিভি লাগানো', 'TV wall mounting', [piece, 700]),
        service('oven-repair', 'মাইক্রোওয়েভ ওভেন মেরামত', 'Microwave oven repair', [piece, 500]),
      ),
    ],
  },
  {
    slug: 'pest-control',
    name: say('পোকা দমন', 'Pest control'),
    searchWords: say('পোকামাকড়, ছারপোকা, উইপোকা, ইঁদুর', 'bugs, termites, rats'),
    tax: 5,
    subs: [
      sub(
        'cockroach-ants',
        'তেলাপোকা ও পিঁপড়া',
        'Cockroaches and ants',
        [say('শিশু ও পোষা প্রাণীর জন্য নিরাপদ', 'Safe for children and pets'), warranty30],
        service(
          'cockroach-control',
          'তেলাপোকা দমন',
          'Cockroach control',
          [small, 1200],
          [middle, 1600],
          [large, 2200],
        ),
        service('ant-control', 'পিঁপড়া দমন', 'Ant control', [one, 900]),
        service('bed-bug-control', 'ছারপোকা দমন', 'Bed bug control', [small, 2500], [middle, 3500]),
      ),
      sub(
        'termites',
        'উইপোকা',
        'Termites',
        [check, say('এক বছরের ওয়ারেন্টি', 'One year of warranty')],
        service(
          'termite-control',
          'উইপোকা দমন',
          'Termite control',
          [small, 4500],
          [middle, 6000],
          [large, 8000],
        ),
      ),
      sub(
        'mosquitoes',
        'মশা',
        'Mosquitoes',
        [say('ধোঁয়া ও লার্ভিসাইড দুটিই', 'Fogging and larvicide')],
        service(
          'mosquito-fogging',
          'মশার ফগিং',
          'Mosquito fogging',
          [say('বাসা', 'Home'), 1500],
          [say('পুরো ভবন', 'Whole building'), 5000],
        ),
        service('window-net', 'জানালায় মশার নেট', 'Mosquito nets for windows', [piece, 650]),
      ),
    ],
  },
  {
    slug: 'moving',
    name: say('বাসা বদল', 'Moving'),
    searchWords: say('বাসা পাল্টানো, মালপত্র, ট্রাক', 'movers, truck'),
    tax: 7.5,
    dhakaOnly: true,
    subs: [
      sub(
        'home-shifting',
        'বাসা শিফটিং',
        'Home shifting',
        [say('প্যাকিং উপকরণসহ', 'Packing material included'), say('ভাঙলে ক্ষতিপূরণ', 'Damages are paid for')],
        service(
          'flat-shifting',
          'ফ্ল্যাট শিফটিং',
          'Flat shifting',
          [small, 7000],
          [middle, 10_000],
          [large, 15_000],
        ),
        service('packing-only', 'শুধু প্যাকিং', 'Packing only', [small, 2500], [middle, 3500]),
      ),
      sub(
        'pickup-truck',
        'পিকআপ ও ট্রাক',
        'Pickup and truck',
        [say('চালক ও একজন সহকারীসহ', 'With driver and a helper')],
        service(
          'pickup-rental',
          'পিকআপ ভাড়া',
          'Pickup rental',
          [say('৪ ঘণ্টা', '4 hours'), 2000],
          [say('৮ ঘণ্টা', '8 hours'), 3500],
        ),
        service('truck-rental', 'ট্রাক ভাড়া', 'Truck rental', [say('৮ ঘণ্টা', '8 hours'), 6500]),
      ),
    ],
  },
  {
    slug: 'carpentry',
    name: say('কাঠের কাজ', 'Carpentry'),
    searchWords: say('কাঠমিস্ত্রি, ফার্নিচার', 'carpenter, furniture'),
    tax: 5,
    subs: [
      sub(
        'furniture-repair',
        'আসবাব মেরামত',
        'Furniture repair',
        [tools, parts],
        service('chair-table-repair', 'চেয়ার ও টেবিল মেরামত', 'Chair and table repair', [piece, 400]),
        service('bed-repair', 'খাট মেরামত', 'Bed repair', [piece, 800]),
        service('furniture-polish', 'আসবাব বার্নিশ', 'Furniture polishing', [short, 1200], [big, 2500]),
      ),
      sub(
        'furniture-assembly',
        'আসবাব জোড়া লাগানো',
        'Furniture assembly',
        [tools, tidy],
        service('wardrobe-assembly', 'আলমারি জোড়া লাগানো', 'Wardrobe assembly', [piece, 1200]),
        service('curtain-rod', 'পর্দার রড লাগানো', 'Curtain rod installation', [piece, 250]),
        service('shelf-installation', 'দেয়ালে তাক লাগানো', 'Wall shelf installation', [piece, 300]),
      ),
      sub(
        'doors-locks',
        'দরজা ও তালা',
        'Doors and locks',
        [tools, warranty7],
        service('lock-replacement', 'তালা বদল', 'Lock replacement', [piece, 350]),
        service('door-repair', 'দরজা মেরামত', 'Door repair', [piece, 700]),
      ),
    ],
  },
];

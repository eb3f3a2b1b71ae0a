import { at, day } from '../clock.ts';
import type { Account, Business, Corporate, State } from '../state.ts';
import { joined, say, textIn, type Text } from '../words.ts';
import { sampleId } from './ids.ts';
import { bannerOf, faceOf, type Face } from './pictures.ts';
import { givenAnswers } from './questions.ts';
import { zones } from './zones.ts';

const password = '12345678';

/**
 * The accounts for trying out the app. Phones ending in 1 to 3 have many past bookings, those in 4 to 6 none.
 */
export const sampleLogins = [
  { role: 'customer', phone: '01711000001', password },
  { role: 'provider', phone: '01711000002', password },
  { role: 'serviceman', phone: '01711000003', password },
  { role: 'customer', phone: '01711000004', password },
  { role: 'provider', phone: '01711000005', password },
  { role: 'serviceman', phone: '01711000006', password },
];

export const accountId = (number: number) => sampleId('account', number);
export const businessId = (number: number) => sampleId('business', number);
export const servicemanId = (number: number) => sampleId('serviceman', number);
export const adminId = sampleId('account', 'administration');

export function newAccount(now: number, fields: Partial<Account> & Pick<Account, 'id'>): Account {
  return {
    first_name: '',
    last_name: '',
    email: '',
    phone: '',
    password: '',
    gender: null,
    date_of_birth: null,
    picture: null,
    identification_number: null,
    identification_type: null,
    identification_images: [],
    phone_verified_at: null,
    email_verified_at: null,
    is_active: 1,
    user_type: 'customer',
    created_at: at(now),
    updated_at: at(now),
    language: 'bn',
    signed_out: 0,
    kept_token: '',
    social: [],
    ref_code: fields.id.slice(0, 8).toUpperCase(),
    referred_by: null,
    wallet_balance: 0,
    loyalty_point: 0,
    additional_data: [],
    corporate: noCorporate(),
    favourite_services: [],
    favourite_providers: [],
    viewed_services: [],
    ...fields,
  };
}

const noCorporate = (): Corporate => ({
  customer_type: 'normal',
  corporate_status: 'none',
  company_name: null,
  company_address: null,
  trade_license_no: null,
  bin_no: null,
  corporate_note: null,
});

/** Returns a new business with the usual settings. `fields` contains its owner and names. */
export function newBusiness(now: number, fields: BusinessStart): Business {
  return {
    status: 'approved',
    company_email: '',
    contact_person_email: '',
    logo: '/assets/sample/provider-02.png',
    cover: bannerOf(1),
    commission_status: 0,
    commission_percentage: 0,
    service_capacity_per_day: 12,
    verified_badge: 0,
    service_availability: 1,
    time_schedule: { start_time: '09:00:00', end_time: '21:00:00' },
    weekends: ['friday'],
    service_locations: ['customer'],
    level: null,
    account_type: 'company',
    additional_data: [],
    identification_images: [],
    serviceman_can_cancel: 1,
    serviceman_can_edit: 1,
    plan: 'commission_base',
    tutorial: { business_information: '0', service_availability: '0', service_subscription: '0' },
    notification_settings: {},
    account: {
      balance_pending: 0,
      received_balance: 0,
      account_payable: 0,
      account_receivable: 0,
      total_withdrawn: 0,
    },
    crm: { ...noCorporate(), serviceman_limit: 0 },
    created_at: at(now),
    updated_at: at(now),
    ...fields,
  };
}

type BusinessStart = Partial<Business> &
  Pick<
    Business,
    | 'id'
    | 'user_id'
    | 'company_name'
    | 'company_phone'
    | 'company_address'
    | 'contact_person_name'
    | 'contact_person_phone'
    | 'zone_id'
    | 'place'
  >;

type Who = [number: number, first: Text, last: Text, gender: 'male' | 'female', face: Face];

const customers: Who[] = [
  [1, say('নুসরাত', 'Nusrat'), say('জাহান', 'Jahan'), 'female', 'longHair'],
  [4, say('তানভীর', 'Tanvir'), say('আহমেদ', 'Ahmed'), 'male', 'glasses'],
  [21, say('ফারহানা', 'Farhana'), say('ইসলাম', 'Islam'), 'female', 'braid'],
  [22, say('সাইফুল', 'Saiful'), say('করিম', 'Karim'), 'male', 'curls'],
  [23, say('মাহবুবা', 'Mahbuba'), say('খানম', 'Khanam'), 'female', 'tealScarf'],
  [24, say('রাশেদ', 'Rashed'), say('চৌধুরী', 'Chowdhury'), 'male', 'beard'],
  [25, say('শর্মিষ্ঠা', 'Sharmistha'), say('সেনগুপ্ত', 'Sengupta'), 'female', 'saree'],
  [
    26,
    say('আবুল কালাম মোহাম্মদ', 'Abul Kalam Mohammad'),
    say('আনোয়ারুল আজিম চৌধুরী', 'Anwarul Azim Chowdhury'),
    'male',
    'grey',
  ],
];

const workers: [...Who, business: number][] = [
  [3, say('রফিকুল', 'Rafiqul'), say('ইসলাম', 'Islam'), 'male', 'greenCap', 1],
  [6, say('সোহেল', 'Sohel'), say('রানা', 'Rana'), 'male', 'blueCap', 1],
  [31, say('জাহাঙ্গীর', 'Jahangir'), say('আলম', 'Alam'), 'male', 'apron', 1],
  [32, say('শিউলি', 'Shiuli'), say('আক্তার', 'Akter'), 'female', 'orangeScarf', 1],
  [33, say('মনির', 'Monir'), say('হোসেন', 'Hossain'), 'male', 'greenCap', 3],
  [34, say('বিকাশ', 'Bikash'), say('দাস', 'Das'), 'male', 'helmet', 4],
  [35, say('রোকেয়া', 'Rokeya'), say('বেগম', 'Begum'), 'female', 'greySaree', 5],
  [36, say('আল আমিন', 'Al Amin'), say('শেখ', 'Sheikh'), 'male', 'blueCap', 9],
];

interface BusinessSeed extends Partial<Business> {
  name: Text;
  owner: [first: Text, last: Text, face: Face];
  zone: 0 | 1 | 2;
  at: [number, number];
  address: Text;
  since: number;
}

/** The sample businesses, with one of every kind that the apps treat differently. */
const businesses: BusinessSeed[] = [
  {
    name: say('ঝকঝকে হোম সার্ভিস', 'Jhokjhoke Home Services'),
    cover: bannerOf(1),
    owner: [say('কামরুল', 'Kamrul'), say('হাসান', 'Hasan'), 'moustache'],
    zone: 0,
    at: [23.7937, 90.4066],
    address: say('বাড়ি ৪৫, সড়ক ১১, বনানী, ঢাকা', 'House 45, Road 11, Banani, Dhaka'),
    since: 900,
    verified_badge: 1,
    level: 'top_rated',
    commission_status: 1,
    commission_percentage: 12,
    service_locations: ['customer', 'provider'],
  },
  {
    name: say('নতুন দিন সেবা', 'Notun Din Services'),
    cover: bannerOf(6),
    owner: [say('মিজানুর', 'Mizanur'), say('রহমান', 'Rahman'), 'beard'],
    zone: 0,
    at: [23.8041, 90.3667],
    address: say('সেকশন ১০, মিরপুর, ঢাকা', 'Section 10, Mirpur, Dhaka'),
    since: 2,
    level: 'new',
    account_type: 'individual',
  },
  {
    name: say('শীতল এসি ঘর', 'Shitol AC House'),
    cover: bannerOf(2),
    owner: [say('ইমরান', 'Imran'), say('খান', 'Khan'), 'curls'],
    zone: 0,
    at: [23.8759, 90.3795],
    address: say('সেক্টর ৭, উত্তরা, ঢাকা', 'Sector 7, Uttara, Dhaka'),
    since: 640,
    verified_badge: 1,
    level: 'top_rated',
  },
  {
    name: say('আলোকিত ইলেকট্রিক', 'Alokito Electric'),
    cover: bannerOf(5),
    owner: [say('সুমন', 'Suman'), say('সরকার', 'Sarkar'), 'helmet'],
    zone: 0,
    at: [23.7658, 90.3584],
    address: say('তাজমহল রোড, মোহাম্মদপুর, ঢাকা', 'Taj Mahal Road, Mohammadpur, Dhaka'),
    since: 410,
    service_locations: ['customer', 'provider'],
  },
  {
    name: say('রূপসী বিউটি অ্যাট হোম', 'Ruposhi Beauty at Home'),
    cover: bannerOf(3),
    owner: [say('সাদিয়া', 'Sadia'), say('আফরিন', 'Afrin'), 'bun'],
    zone: 0,
    at: [23.7925, 90.4078],
    address: say('গুলশান অ্যাভিনিউ, গুলশান ১, ঢাকা', 'Gulshan Avenue, Gulshan 1, Dhaka'),
    since: 520,
    verified_badge: 1,
    service_locations: ['customer', 'provider'],
  },
  {
    name: say(
      'মেসার্স বিসমিল্লাহ স্যানিটারি, প্লাম্বিং অ্যান্ড জেনারেল রিপেয়ারিং ওয়ার্কস',
      'M/S Bismillah Sanitary, Plumbing and General Repairing Works',
    ),
    cover: bannerOf(7),
    owner: [say('আব্দুল', 'Abdul'), say('মালেক', 'Malek'), 'blueCap'],
    zone: 0,
    at: [23.7809, 90.4267],
    address: say('লিংক রোড, মধ্য বাড্ডা, ঢাকা', 'Link Road, Middle Badda, Dhaka'),
    since: 1200,
  },
  {
    name: say('রঙের মেলা পেইন্টার্স', 'Ronger Mela Painters'),
    cover: bannerOf(8),
    owner: [say('দেলোয়ার', 'Delwar'), say('হোসেন', 'Hossain'), 'apron'],
    zone: 0,
    at: [23.7639, 90.3889],
    address: say('ফার্মগেট, ঢাকা', 'Farmgate, Dhaka'),
    since: 300,
  },
  {
    name: say('দ্রুত শিফটিং', 'Druto Shifting'),
    cover: bannerOf(4),
    owner: [say('নাজমুল', 'Nazmul'), say('হুদা', 'Huda'), 'greenCap'],
    zone: 1,
    at: [23.7461, 90.3742],
    address: say('সাত মসজিদ রোড, ধানমন্ডি, ঢাকা', 'Satmasjid Road, Dhanmondi, Dhaka'),
    since: 365,
    verified_badge: 1,
  },
  {
    name: say('ধানমন্ডি হোম ক্রু', 'Dhanmondi Home Crew'),
    cover: bannerOf(1),
    owner: [say('তাসনিম', 'Tasnim'), say('রহমান', 'Rahman'), 'braid'],
    zone: 1,
    at: [23.7389, 90.3853],
    address: say('এলিফ্যান্ট রোড, ঢাকা', 'Elephant Road, Dhaka'),
    since: 480,
    level: 'top_rated',
  },
  {
    name: say('পুরান ঢাকা মিস্ত্রি', 'Puran Dhaka Mistri'),
    cover: bannerOf(7),
    owner: [say('হাজি সেলিম', 'Haji Selim'), say('মিয়া', 'Mia'), 'tupi'],
    zone: 1,
    at: [23.7104, 90.4074],
    address: say('ইসলামপুর রোড, পুরান ঢাকা', 'Islampur Road, Old Dhaka'),
    since: 700,
  },
  {
    name: say('চট্টলা হোম কেয়ার', 'Chattala Home Care'),
    cover: bannerOf(6),
    owner: [say('শাহেদ', 'Shahed'), say('চৌধুরী', 'Chowdhury'), 'beard'],
    zone: 2,
    at: [22.359, 91.8215],
    address: say('জিইসি মোড়, চট্টগ্রাম', 'GEC Circle, Chattogram'),
    since: 610,
    verified_badge: 1,
    level: 'top_rated',
    service_locations: ['customer', 'provider'],
  },
  {
    name: say('আগ্রাবাদ টেকনিশিয়ান', 'Agrabad Technicians'),
    cover: bannerOf(2),
    owner: [say('প্রণব', 'Pranab'), say('বড়ুয়া', 'Barua'), 'grey'],
    zone: 2,
    at: [22.3253, 91.8117],
    address: say('আগ্রাবাদ বাণিজ্যিক এলাকা, চট্টগ্রাম', 'Agrabad Commercial Area, Chattogram'),
    since: 150,
  },
];

/** Returns the number of the owner's account. The first two businesses belong to the sample logins. */
const ownerNumber = (business: number) => [0, 2, 5][business] ?? 40 + business;

export function addPeople(state: State, now: number) {
  const add = (number: number, first: Text, last: Text, face: Face, more: Partial<Account>) =>
    state.accounts.add(
      newAccount(now, {
        id: accountId(number),
        first_name: first,
        last_name: last,
        email: `${textIn('en', first)}.${number}@example.com`.toLowerCase().replaceAll(' ', '.'),
        phone: `+88017110${String(number).padStart(5, '0')}`,
        password,
        picture: faceOf(face),
        phone_verified_at: at(now - 300 * day),
        created_at: at(now - (number % 7 ? 400 : 3) * day),
        ...more,
      }),
    );
  state.accounts.add(
    newAccount(now, {
      id: adminId,
      first_name: 'Morvane',
      last_name: say('সাপোর্ট', 'Support'),
      email: 'help@morvane.example',
      phone: '+8809610001122',
      picture: '/assets/customer/logo.png',
      user_type: 'super-admin',
    }),
  );
  for (const [number, first, last, gender, face] of customers)
    add(number, first, last, face, { gender, additional_data: givenAnswers() });
  state.accountBy('01711000001')?.social.push('google nusrat.1@example.com', 'facebook nusrat.1@example.com');
  for (const [index, seed] of businesses.entries()) {
    const number = index + 1;
    const { name, owner, zone, at: place, address, since, ...more } = seed;
    const account = add(ownerNumber(number), ...owner, {
      user_type: 'provider-admin',
      identification_type: 'nid',
      identification_number: `1985${String(number).padStart(9, '0')}`,
      identification_images: ['/assets/sample/document-01.png', '/assets/sample/document-02.png'],
    });
    const picture = String(number).padStart(2, '0');
    state.businesses.add(
      newBusiness(now, {
        id: businessId(number),
        user_id: account.id,
        company_name: name,
        company_phone: account.phone,
        company_email: account.email,
        company_address: address,
        contact_person_name: joined(owner[0], ' ', owner[1]),
        contact_person_phone: account.phone,
        contact_person_email: account.email,
        logo: `/assets/sample/provider-${picture}.png`,
        zone_id: zones[zone]?.id ?? '',
        place: { latitude: place[0], longitude: place[1] },
        created_at: at(now - since * day),
        tutorial: {},
        ...more,
      }),
    );
  }
  for (const [number, first, last, gender, face, business] of workers) {
    const account = add(number, first, last, face, {
      gender,
      user_type: 'provider-serviceman',
      identification_type: 'nid',
      identification_number: `19905${String(number).padStart(8, '0')}`,
      identification_images: ['/assets/sample/document-01.png'],
    });
    state.servicemen.add({
      id: servicemanId(number),
      provider_id: businessId(business),
      user_id: account.id,
      created_at: account.created_at,
      updated_at: account.updated_at,
      deleted_at: null,
    });
  }
}

/*
 * Gives short interface texts in Bengali or English straight from a table in the code, so a lookup
 * waits for nothing. Every entry is a pair with Bengali first and English second; a swapped pair
 * would still compile but show the wrong language. The language comes from the shared `texts`
 * object, which this code only reads.
 */
import { texts } from './texts';

// Texts that the components in `ui/` need before a language file is loaded.
const words = {
  close: ['বন্ধ করুন', 'Close'],
  back: ['ফিরে যান', 'Back'],
  loading: ['লোড হচ্ছে', 'Loading'],
  still_loading: ['এখনও লোড হচ্ছে, ইন্টারনেট ধীর।', 'Still loading, the line is slow.'],
  sending: ['পাঠানো হচ্ছে', 'Sending'],
  try_again: ['আবার চেষ্টা করুন', 'Try again'],
  not_found: ['এই ঠিকানায় কোনো পেজ নেই', 'There is no page at this address'],
  not_loaded: ['পেজটি খোলা যায়নি', "This page couldn't be opened"],
  check_connection: ['ইন্টারনেট সংযোগ দেখে আবার চেষ্টা করুন।', 'Check your connection and try again.'],
  search: ['খুঁজুন', 'Search'],
  nothing_found: ['কিছু পাওয়া যায়নি', 'Nothing found'],
  show_password: ['পাসওয়ার্ড দেখান', 'Show password'],
  hide_password: ['পাসওয়ার্ড লুকান', 'Hide password'],
  done: ['ঠিক আছে', 'Done'],
  cancel: ['ফিরে যান', 'Cancel'],
  yes: ['হ্যাঁ', 'Yes'],
  no: ['না', 'No'],
  previous: ['আগের', 'Previous'],
  next: ['পরের', 'Next'],
  choose_days: ['দিন বেছে নিন', 'Choose the days'],
  choose_first_day: ['শুরুর দিন বেছে নিন', 'Choose the first day'],
  choose_last_day: ['শেষের দিন বেছে নিন', 'Choose the last day'],
  today: ['আজ', 'Today'],
  chosen: ['বেছে নেওয়া', 'Selected'],
  hour: ['ঘণ্টা', 'Hour'],
  minute: ['মিনিট', 'Minute'],
  country_code: ['দেশের কোড', 'Country code'],
  select_country: ['দেশ বেছে নিন', 'Select country'],
  no_country: ['কোনো দেশ পাওয়া যায়নি', 'No country found'],
  search_country: ['দেশের নাম বা কোড', 'Country or code'],
  clear: ['মুছুন', 'Clear'],
  more_not_loaded: ['বাকিটা লোড হয়নি।', "The rest didn't load."],
  remove: ['সরান', 'Remove'],
  at_least: ['কমপক্ষে', 'At least'],
  at_most: ['সর্বোচ্চ', 'At most'],
  less: ['কমান', 'Less'],
  more: ['বাড়ান', 'More'],
  see_more: ['আরও দেখুন', 'See more'],
  see_less: ['কম দেখুন', 'See less'],
} as const;

/**
 * The key type is derived from the table, so a misspelled or removed key fails type checking
 * instead of failing at run time.
 */
export function word(key: keyof typeof words) {
  // The language is read on each call, so a result kept in a constant wouldn't follow a later
  // change. Any language other than 'bn' gets English: `word('close')` takes index 0 for 'bn',
  // else index 1, 'Close'.
  return words[key][texts.language === 'bn' ? 0 : 1];
}

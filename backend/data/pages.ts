/*
 * Holds the editable pages as one array in memory, each with its title and its HTML content in
 * Bengali and English. `list` builds the bullet lists while the array is being created, and
 * `pageText` finds the content of a page by its key. Both languages of a page are written
 * separately, so a change to a rule or promise has to be made in each.
 */
import { say, type Text } from '../words.ts';

/**
 * `page_key` is what `pageText` searches by, so it has to be unique: with two equal keys the later
 * page would not be found. `content` is HTML, while `title` is plain text. `is_default` is a
 * number, 0 or 1, and not a boolean.
 */
export interface Page {
  page_key: string;
  title: Text;
  content: Text;
  picture: string | null;
  is_default: 0 | 1;
}

/**
 * Joins the items without a separator, so `list('a', 'b')` gives `<ul><li>a</li><li>b</li></ul>`.
 * The items go into the markup as they are, which means that a `<` or `&` in one is read as HTML.
 * It has to stand above `pages`, because a `const` arrow function cannot be called before its line
 * has run.
 */
const list = (...items: string[]) => `<ul>${items.map((item) => `<li>${item}</li>`).join('')}</ul>`;

/** The texts that the administration can edit, such as the terms and conditions. */
export const pages: Page[] = [
  {
    page_key: 'about-us',
    title: say('আমাদের সম্পর্কে', 'About us'),
    picture: null,
    is_default: 1,
    content: say(
      `<p>Morvane বাংলাদেশের ঘরের কাজের বাজার। পরিচ্ছন্নতা, বিদ্যুৎ, পানির লাইন, এসি বা সাজসজ্জা: যাচাই করা প্রতিষ্ঠান আর দক্ষ কর্মী এক জায়গায়।</p><h3>আমরা যা মানি</h3>${list('আগে দাম, পরে কাজ', 'প্রত্যেক কর্মীর পরিচয় যাচাই করা', 'কাজ শেষে আপনার মতামতই শেষ কথা')}`,
      `<p>Morvane is Bangladesh's marketplace for work at home. Cleaning, wiring, plumbing, air conditioning or beauty: verified businesses and skilled people in one place.</p><h3>What we stand by</h3>${list('The price comes before the work', 'Every worker has proved who they are', 'When the job is done, your opinion counts')}`,
    ),
  },
  {
    page_key: 'terms-and-conditions',
    title: say('শর্তাবলি', 'Terms and conditions'),
    picture: null,
    is_default: 1,
    content: say(
      `<h3>বুকিং</h3><p>বুকিং করলে আপনি নির্ধারিত দামে সেবা নিতে রাজি হন। কাজের জায়গায় বাড়তি কিছু লাগলে আগে আপনার অনুমতি নেওয়া হবে।</p><h3>অ্যাকাউন্ট</h3><p>আপনার পাসওয়ার্ড ও কোড কাউকে দেবেন না। Morvane-এর কেউ কখনো এগুলো চাইবে না।</p><h3>আচরণ</h3><p>কর্মী ও গ্রাহক দুজনেই সম্মান পাওয়ার যোগ্য।</p>`,
      `<h3>Bookings</h3><p>By booking you agree to take the service at the price shown. Anything extra that the job needs is done only after you have approved it.</p><h3>Your account</h3><p>Never share your password or codes. Nobody at Morvane will ever ask for them.</p><h3>Conduct</h3><p>Workers and customers both deserve respect.</p>`,
    ),
  },
  {
    page_key: 'privacy-policy',
    title: say('গোপনীয়তা নীতি', 'Privacy policy'),
    picture: null,
    is_default: 1,
    content: say(
      `<p>আপনার নাম, ফোন ও ঠিকানা দেখে সেসব প্রতিষ্ঠান, যাদের কাছে আপনার কাজটি যায়। পরেও তারা এগুলো দেখতে পারে।</p>${list('অবস্থান শুধু আপনার এলাকা চিনতে লাগে', 'আমরা আপনার তথ্য বিক্রি করি না', 'চাইলে যেকোনো দিন অ্যাকাউন্ট মুছে ফেলতে পারেন')}`,
      `<p>Your name, phone and address are seen by the businesses that your job is offered to, also later.</p>${list('Your location is used to find out which area you are in', 'We never sell your data', 'You can delete your account on any day')}`,
    ),
  },
  {
    page_key: 'cancellation-policy',
    title: say('বাতিলের নিয়ম', 'Cancellation policy'),
    picture: null,
    is_default: 1,
    content: say(
      '<p>প্রতিষ্ঠান বুকিং গ্রহণ করার আগে পর্যন্ত বিনা খরচে বাতিল করা যায়। পরে দরকার হলে চ্যাটে জানান।</p>',
      '<p>A booking can be cancelled free of charge until a business accepts it. Later, please write to them in the chat.</p>',
    ),
  },
  {
    page_key: 'refund-policy',
    title: say('টাকা ফেরতের নীতি', 'Refund policy'),
    picture: null,
    is_default: 1,
    content: say(
      '<p>বাতিল হওয়া বুকিংয়ের আগাম দেওয়া টাকা সঙ্গে সঙ্গে আপনার ওয়ালেটে ফেরত আসে।</p>',
      '<p>Money paid in advance for a cancelled booking returns to your wallet at once.</p>',
    ),
  },
  {
    page_key: 'safety-at-home',
    title: say('ঘরে নিরাপত্তা', 'Safety at home'),
    picture: null,
    is_default: 0,
    content: say(
      `<p>দরজা খোলার আগে অ্যাপে কর্মীর ছবি মিলিয়ে নিন।</p>${list('কাজ শেষ না হলে কোড দেবেন না', 'দামি জিনিস সরিয়ে রাখুন', 'সমস্যা হলে সঙ্গে সঙ্গে আমাদের লিখুন')}`,
      `<p>Compare the worker with the picture in the app before you open the door.</p>${list('Give your code only when the work is done', 'Put valuables away', 'Write to us at once if something is wrong')}`,
    ),
  },
  {
    page_key: 'pro-membership-terms',
    title: say('প্রো প্ল্যানের শর্ত', 'Terms of the pro plan'),
    picture: null,
    is_default: 0,
    content: say(
      '<p>প্ল্যান কেনার সঙ্গে সঙ্গে চালু হয়, আর মেয়াদ শেষে নিজে থেকে রিনিউ হয় না।</p><p>এক বুকিংয়ে একটি সুবিধাই পাওয়া যায়।</p>',
      '<p>The plan starts as soon as you buy it and does not renew by itself.</p><p>Each booking gets one benefit.</p>',
    ),
  },
];

/**
 * Searches the array at each call, so a content that was replaced in `pages` shows up the next
 * time. An unknown key gives an empty text instead of an error, so a misspelt key goes unnoticed.
 */
export const pageText = (key: string): Text => pages.find((page) => page.page_key === key)?.content ?? '';

/*
 * Builds the content of the website's first page from fixed bilingual texts, numbered banners and
 * three testimonials. `landing` turns the two tables above it into the lists of the answer and
 * passes the social media links through untouched. It is a function because those links come from
 * the caller.
 */
import { file } from '../records/files.ts';
import { say, type Text } from '../words.ts';
import { bannerOf, faceOf, type Face } from './pictures.ts';

/**
 * Each entry holds name, occupation, review and face, in that order. The first three share one
 * type, so the compiler does not notice when they are swapped.
 */
const voices: [Text, Text, Text, Face][] = [
  [
    say('রুমানা হক', 'Rumana Haque'),
    say('শিক্ষক, মিরপুর', 'Teacher, Mirpur'),
    say(
      'সকালে বুক করেছি, বিকেলে এসি ঠান্ডা। দামও আগে থেকেই জানা।',
      'Booked in the morning, a cool room in the afternoon, and I knew the price before.',
    ),
    'greySaree',
  ],
  [
    say('তৌহিদ এলাহী', 'Tauhid Elahi'),
    say('ব্যাংকার, ধানমন্ডি', 'Banker, Dhanmondi'),
    say('বাসা বদলের দিন এত নিশ্চিন্ত আগে কখনো ছিলাম না।', 'I have never been this calm on a moving day.'),
    'beard',
  ],
  [
    say('শর্মিলা চাকমা', 'Sharmila Chakma'),
    say('উদ্যোক্তা, চট্টগ্রাম', 'Business owner, Chattogram'),
    say(
      'কর্মীর নাম আর ছবি আগে দেখা যায়, এটাই সবচেয়ে ভালো লাগে।',
      'I can see the name and the face of who is coming. That is what I like most.',
    ),
    'bun',
  ],
];

/**
 * The keys are sent along with the texts, so renaming one changes what the client receives. The
 * entries go out in the order written here.
 */
const texts: Record<string, Text> = {
  web_top_title: say('ঘরের সব কাজ এক জায়গায়', 'All the work at home in one place'),
  web_top_description: say('যাচাই করা কর্মী, আগে থেকে জানা দাম।', 'Verified people, prices known beforehand.'),
  web_mid_title: say('যেভাবে কাজ করে', 'How it works'),
  mid_sub_title_1: say('বেছে নিন', 'Choose'),
  mid_sub_description_1: say('আপনার এলাকার সার্ভিস ও দাম দেখুন।', 'See services and prices in your area.'),
  mid_sub_title_2: say('বুক করুন', 'Book'),
  mid_sub_description_2: say('সময় ও ঠিকানা দিন।', 'Tell us when and where.'),
  mid_sub_title_3: say('নিশ্চিন্ত থাকুন', 'Relax'),
  mid_sub_description_3: say('কাজ শেষে দাম দিন ও মতামত জানান।', 'Pay when it is done and tell others how it was.'),
  testimonial_title: say('যাঁরা ব্যবহার করেন', 'What our customers say'),
  download_section_title: say('অ্যাপটি সঙ্গে রাখুন', 'Take the app with you'),
  download_section_description: say('বুকিং, চ্যাট আর খবর, সব ফোনে।', 'Bookings, chats and news on your phone.'),
  web_bottom_title: say('আজই শুরু করুন', 'Start today'),
};

/** Returns the content of the website's first page. */
export const landing = (social_media: unknown) => ({
  top_image_1: bannerOf(1),
  top_image_2: bannerOf(2),
  top_image_3: bannerOf(3),
  top_image_4: bannerOf(4),
  support_section_image: bannerOf(5),
  download_section_image: bannerOf(6),
  feature_section_image: bannerOf(2),
  testimonial: voices.map(([name, designation, review, face], index) => ({
    id: String(index + 1),
    name,
    designation,
    review,
    ...file('image', faceOf(face)),
  })),
  social_media,
  text_content: Object.entries(texts).map(([key, value]) => ({ key, value })),
});

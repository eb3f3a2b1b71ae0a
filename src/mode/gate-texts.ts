/*
 * Holds the Bengali wording of the early pages in the code itself, so that they can be read
 * without a language file. The English sentence is both the key and the English text, so there is
 * no second table to keep in step. `gateText` reads the current language at each call and returns
 * English for every language except "bn". Constants should therefore store the key and translate
 * it while drawing, as the list of advantages in the provider application does.
 */
import { texts } from '#/ui/texts';

/**
 * Keys must match the callers' texts exactly, including apostrophes and full stops. Whoever
 * rewords an English sentence has to change its key and all its callers together. Don't annotate
 * this object as a record of strings: its keys would widen to `string`, and misspelled texts would
 * compile and come out as undefined in Bengali. The texts have no placeholders, since `gateText`
 * inserts nothing.
 */
const bengali = {
  'Welcome to Morvane': 'Morvane-এ স্বাগতম',
  'Sign in or join to book a service or hire someone.': 'সার্ভিস বুক করতে বা লোক নিতে সাইন ইন করুন অথবা যোগ দিন।',
  'Sign in or join to start getting bookings from customers.': 'গ্রাহকদের বুকিং পেতে সাইন ইন করুন অথবা যোগ দিন।',
  'Serviceman sign in. Use the phone number and password your provider gave you.':
    'সার্ভিসম্যান সাইন ইন। আপনার প্রোভাইডারের দেওয়া ফোন নম্বর ও পাসওয়ার্ড দিন।',
  'Sign in': 'সাইন ইন',
  'Phone or email': 'ফোন বা ইমেইল',
  Password: 'পাসওয়ার্ড',
  Required: 'এটি দিতে হবে',
  'Remember me': 'আমাকে মনে রাখুন',
  'Forgot Password?': 'পাসওয়ার্ড ভুলে গেছেন?',
  Continue: 'এগিয়ে যান',
  'New here? Join Morvane': 'নতুন? Morvane-এ যোগ দিন',
  'Serviceman (employee) sign in': 'সার্ভিসম্যান (কর্মী) সাইন ইন',
  'Invalid phone number or password': 'ফোন নম্বর বা পাসওয়ার্ড ঠিক নেই',
  'Invalid email or password': 'ইমেইল বা পাসওয়ার্ড ঠিক নেই',
  'Invalid phone/email or password': 'ফোন/ইমেইল বা পাসওয়ার্ড ঠিক নেই',
  'Something went wrong. Please check your connection and try again.':
    'কোথাও সমস্যা হয়েছে। ইন্টারনেট সংযোগ দেখে আবার চেষ্টা করুন।',
  'Your account has been switched off. Please ask your provider.':
    'আপনার অ্যাকাউন্ট বন্ধ করা হয়েছে। প্রোভাইডারকে ফোন করুন।',

  'Start earning on Morvane': 'Morvane-এ আয় শুরু করুন',
  "Your last application wasn't approved. Check your details and apply again.":
    'আপনার আগের আবেদনটি মঞ্জুর হয়নি। তথ্যগুলো মিলিয়ে আবার আবেদন করুন।',
  'Use the same account you book with to sell your services too.':
    'যে অ্যাকাউন্টে বুক করেন, সেটি দিয়েই নিজের সার্ভিসও বিক্রি করুন।',
  "List the services you offer, and name your price on customers' posts.":
    'আপনার সার্ভিসগুলো তালিকায় দিন, গ্রাহকের পোস্টে নিজের দাম বলুন।',
  'Take bookings, assign your servicemen and track every job.':
    'বুকিং নিন, সার্ভিসম্যান পাঠান, প্রতিটি কাজের খোঁজ রাখুন।',
  'Get paid straight into your provider wallet.': 'টাকা সরাসরি আপনার প্রোভাইডার ওয়ালেটে পান।',
  'Our team verifies every provider before they go live.': 'চালু হওয়ার আগে আমাদের টিম প্রত্যেক প্রোভাইডারকে যাচাই করে।',
  'Your business': 'আপনার ব্যবসা',
  'Business name': 'ব্যবসার নাম',
  'Business phone': 'ব্যবসার ফোন',
  'Business email': 'ব্যবসার ইমেইল',
  'Business address': 'ব্যবসার ঠিকানা',
  'Contact person': 'যাঁর সঙ্গে যোগাযোগ হবে',
  'Full name': 'পুরো নাম',
  Phone: 'ফোন',
  Identity: 'পরিচয়পত্র',
  'Identity type': 'পরিচয়পত্রের ধরন',
  'Identity number': 'পরিচয়পত্রের নম্বর',
  'Please choose an identity type': 'পরিচয়পত্রের ধরন বেছে নিন',
  Passport: 'পাসপোর্ট',
  NID: 'জাতীয় পরিচয়পত্র (NID)',
  'Trade License': 'ট্রেড লাইসেন্স',
  'Driving License': 'ড্রাইভিং লাইসেন্স',
  "You wrote this earlier. It isn't saved yet.": 'এটা আগের লেখা, এখনো সেভ হয়নি।',
  'Start over': 'আবার শুরু করুন',
  'Submit for review': 'যাচাইয়ের জন্য জমা দিন',
  "We couldn't submit your application. Please check your connection and try again.":
    'আপনার আবেদন জমা দেওয়া যায়নি। ইন্টারনেট সংযোগ দেখে আবার চেষ্টা করুন।',
  'An admin reviews every application. You can keep using Morvane as a customer while you wait.':
    'প্রতিটি আবেদন আমরা দেখে নিই। এই সময়ে আপনি গ্রাহক হিসেবে Morvane ব্যবহার করতে পারবেন।',

  "Couldn't check your account": 'আপনার অ্যাকাউন্ট যাচাই করা যায়নি',
  "We couldn't reach Morvane to see whether you can sell services. Check your connection and try again.":
    'আপনি সার্ভিস বিক্রি করতে পারেন কি না, তা জানতে Morvane-এর সঙ্গে যোগাযোগ করা যায়নি। ইন্টারনেট সংযোগ দেখে আবার চেষ্টা করুন।',
  'Try again': 'আবার চেষ্টা করুন',
  'Provider account suspended': 'প্রোভাইডার অ্যাকাউন্ট স্থগিত',
  'Selling on Morvane is paused for this account, so Provider mode is unavailable. Contact support if you think this is a mistake. You can still book services as a customer.':
    'এই অ্যাকাউন্টে Morvane-এ বিক্রি আপাতত বন্ধ, তাই প্রোভাইডার মোড চালু করা যাচ্ছে না। ভুল মনে হলে সাপোর্টে যোগাযোগ করুন। গ্রাহক হিসেবে আপনি এখনো সার্ভিস বুক করতে পারবেন।',
  'Back to Customer mode': 'গ্রাহক মোডে ফিরুন',
} as const;

/**
 * The union of all keys above, so a text without a Bengali entry is a type error. Use it for props
 * and state that hold a text still to be translated. For example, "Sign in" is stored as it is and
 * becomes "সাইন ইন" only when `gateText` is called with Bengali chosen.
 */
export type GateText = keyof typeof bengali;

/** Returns a text for pages that open before a language file is loaded, such as the sign-in. */
export const gateText = (english: GateText): string => (texts.language === 'bn' ? bengali[english] : english);

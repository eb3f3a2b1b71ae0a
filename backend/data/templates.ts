import { say } from '../words.ts';

/** Templates for messages from a business to its customers. The response contains both languages. */
export const templates = [
  {
    key: 'booking_confirmation',
    name: say('কাজ নিশ্চিত', 'Job confirmed'),
    subject: say('আপনার কাজ নিশ্চিত হয়েছে', 'Your job is confirmed'),
    body: say(
      'প্রিয় {customer_name}, আপনার কাজ নিশ্চিত হয়েছে। দেখা হবে! {provider_name}',
      'Dear {customer_name}, your job is confirmed. See you soon! {provider_name}',
    ),
  },
  {
    key: 'payment_reminder',
    name: say('বাকি টাকা', 'Payment reminder'),
    subject: say('বাকি টাকার কথা মনে করিয়ে দিচ্ছি', 'A friendly reminder about your payment'),
    body: say(
      'প্রিয় {customer_name}, আপনার কিছু টাকা বাকি আছে। সুবিধামতো দিয়ে দেবেন। {provider_name}',
      'Dear {customer_name}, a part of your bill is still open. Please pay when it suits you. {provider_name}',
    ),
  },
  {
    key: 'thank_you',
    name: say('ধন্যবাদ', 'Thank you'),
    subject: say('ধন্যবাদ!', 'Thank you!'),
    body: say(
      'প্রিয় {customer_name}, আমাদের ডাকার জন্য ধন্যবাদ। কেমন লাগল জানাবেন। {provider_name}',
      'Dear {customer_name}, thank you for calling us. Please tell us how it was. {provider_name}',
    ),
  },
];

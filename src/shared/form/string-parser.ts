export const StringParser = {
  /** Returns a value from a payment's result text, such as "token=abc&&booking_repeat_id=7". */
  parseString(text: string, key: string) {
    const value = text.split('&&').findLast((pair) => pair.startsWith(`${key}=`));
    return value?.slice(key.length + 1) ?? '';
  },

  /** Hides the middle of a phone number or e-mail address: "0171****678". */
  obfuscateMiddle: (text: string) =>
    text.length < 8 ? text : text.slice(0, 4) + '*'.repeat(text.length - 7) + text.slice(-3),
};

export const capitalised = (sentence: string) => sentence.charAt(0).toUpperCase() + sentence.slice(1);

/** Makes a key readable: "sender_number" becomes "Sender number". */
export const plainName = (key = '') => capitalised(key.replaceAll('_', ' '));

/** Makes a label from a key: "tax_id" becomes "Tax Id". */
export const titleFormatedName = (text: string) =>
  text
    .split(/[_ ]+/)
    .filter(Boolean)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');

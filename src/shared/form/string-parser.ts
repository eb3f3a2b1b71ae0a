export const StringParser = {
  /** A value from the result text of a payment: names and values joined by "=", and these pairs by "&&". */
  parseString(text: string, key: string) {
    const value = text.split('&&').findLast((pair) => pair.startsWith(`${key}=`));
    return value?.slice(key.length + 1) ?? '';
  },

  /** "0171****678": tells users which number or address is meant, and nobody else. */
  obfuscateMiddle: (text: string) =>
    text.length < 8 ? text : text.slice(0, 4) + '*'.repeat(text.length - 7) + text.slice(-3),
};

export const capitalised = (sentence: string) => sentence.charAt(0).toUpperCase() + sentence.slice(1);

/** "tax_id" as a label: "Tax Id". */
export const titleFormatedName = (text: string) =>
  text
    .split(/[_ ]+/)
    .filter(Boolean)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1).toLowerCase())
    .join(' ');

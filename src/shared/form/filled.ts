/** Whether a text says something; the server has kept some as the word "null". */
export const filled = (text: string | undefined): text is string =>
  text !== undefined && text.trim() !== '' && text !== 'null';

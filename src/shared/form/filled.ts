/** Whether a text isn't empty. The server has stored some empty texts as the word "null". */
export const filled = (text: string | undefined): text is string =>
  text !== undefined && text.trim() !== '' && text !== 'null';

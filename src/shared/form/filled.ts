/**
 * Whether a text isn't empty. "null" counts as empty, because the server has stored some empty texts like
 * that.
 */
export const filled = (text: string | undefined): text is string =>
  text !== undefined && text.trim() !== '' && text !== 'null';

const piece = String.raw`[^<>()[\]\\.,;:\s@"]+`;
const name = String.raw`(?:${piece}(?:\.${piece})*|".+")`;
const host = String.raw`(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[A-Za-z\d-]+\.)+[A-Za-z]{2,})`;
const email = new RegExp(`^${name}@${host}$`);

export const isEmail = (text: string) => email.test(text);

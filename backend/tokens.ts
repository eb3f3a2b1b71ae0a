import { createHmac, randomUUID } from 'node:crypto';

// The secret is fixed, so tokens are still valid after a restart. This is for development only.
const sign = (text: string) =>
  createHmac('sha256', 'morvane stand-in').update(text).digest('base64url').slice(0, 32);

export function makeToken(account: string, now: number) {
  const claim = Buffer.from(`${account} ${now} ${randomUUID().slice(0, 8)}`).toString('base64url');
  return `${claim}.${sign(claim)}`;
}

export function readToken(token: string) {
  const [claim = '', signature] = token.split('.');
  if (signature !== sign(claim)) return undefined;
  const [account = '', issued] = Buffer.from(claim, 'base64url').toString().split(' ');
  return { account, issued: Number(issued) };
}

export const signChannel = (socket: string, channel: string) => sign(`${socket}:${channel}`);

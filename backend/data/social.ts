/*
 * Builds the sample social accounts for each medium. The helper derives the token and the id from
 * the medium and a number, so the list below states only what differs.
 */
import { faceOf, type Face } from './pictures.ts';

/**
 * `Medium` is derived from this tuple, so a medium added here needs its own list in
 * `socialAccounts` before that compiles.
 */
export const media = ['google', 'facebook'] as const;
export type Medium = (typeof media)[number];

export interface SocialAccount {
  email: string;
  userName: string;
  token: string;
  unique_id: string;
  picture: string;
}

/**
 * Numbers must not repeat within a medium: `google` with 9 gives `google-token-9` and
 * `google-1009`.
 */
const account = (
  medium: Medium,
  number: number,
  email: string,
  userName: string,
  face: Face,
): SocialAccount => ({
  email,
  userName,
  token: `${medium}-token-${number}`,
  unique_id: `${medium}-${1000 + number}`,
  picture: faceOf(face),
});

/**
 * Accounts for a social sign-in: one that is known, one whose e-mail address has an account, and a new one.
 */
export const socialAccounts: Record<Medium, SocialAccount[]> = {
  google: [
    account('google', 1, 'nusrat.1@example.com', 'Nusrat Jahan', 'longHair'),
    account('google', 9, 'farhana.21@example.com', 'Farhana Islam', 'braid'),
    account('google', 7, 'oishi.rahman@example.com', 'Oishi Rahman', 'bun'),
  ],
  facebook: [
    account('facebook', 1, 'nusrat.1@example.com', 'Nusrat Jahan', 'longHair'),
    account('facebook', 10, 'saiful.22@example.com', 'Saiful Karim', 'curls'),
    account('facebook', 8, 'arif.hossain@example.com', 'Arif Hossain', 'glasses'),
  ],
};

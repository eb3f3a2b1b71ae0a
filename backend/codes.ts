import { randomInt } from 'node:crypto';

import { phoneDigits } from './state.ts';

const life = 5 * 60_000;
const proofLife = 10 * 60_000;
const mostTries = 5;

/** Returns a phone number in one format, however it was typed, or an e-mail address. */
const named = (identity: string) =>
  identity.includes('@') ? identity.trim().toLowerCase() : `+${phoneDigits(identity)}`;

/** The latest one-time code of each phone ("+880…"), e-mail address and booking ("booking 100012"). */
export class Codes extends Map<string, string> {
  private readonly open = new Map<string, { until: number; tries: number }>();
  private readonly proofs = new Map<string, { until: number; token: string }>();

  constructor(
    private readonly now: () => number,
    private readonly print: (line: string) => void,
  ) {
    super();
  }

  issue(identity: string) {
    const key = named(identity);
    const code = String(randomInt(100_000, 1_000_000));
    this.open.set(key, { until: this.now() + life, tries: 0 });
    this.note(key, code);
    return code;
  }

  /** Adds a code that was created elsewhere, so that testers can read it. */
  note(key: string, code: string) {
    this.set(key, code);
    this.print(`Code for ${key}: ${code}`);
  }

  check(identity: string, code: string) {
    const key = named(identity);
    const entry = this.open.get(key);
    if (!entry || entry.until < this.now() || entry.tries >= mostTries) return false;
    if (this.get(key) === code) return true;
    entry.tries++;
    return false;
  }

  spend(identity: string) {
    this.open.delete(named(identity));
  }

  /** Stores for ten minutes that a user has verified a phone or e-mail address. Returns a token for it. */
  prove(identity: string) {
    const token = crypto.randomUUID();
    this.proofs.set(named(identity), { until: this.now() + proofLife, token });
    return token;
  }

  proved(identity: string, token = '') {
    const proof = this.proofs.get(named(identity));
    return proof !== undefined && proof.until >= this.now() && (token === '' || token === proof.token);
  }
}

/** The version of this app for the update check, such as "3.9" or "3.9.1". */
export const appVersion = String(import.meta.env?.VITE_VERSION).replace(/\.0$/, '');

export class Version {
  constructor(
    readonly major: number,
    readonly minor: number,
    readonly patch: number,
  ) {}

  /** Reads a version. A part that is missing or no number counts as 0. */
  static parse(text = '') {
    const [major = 0, minor = 0, patch = 0] = text
      .split('.')
      .map((part) => (/^\d+$/.test(part.trim()) ? Number(part) : 0));
    return new Version(major, minor, patch);
  }

  /** Returns a negative number if this version is the lower one, and 0 if both are equal. */
  compareTo({ major, minor, patch }: Version) {
    return Math.sign(this.major - major || this.minor - minor || this.patch - patch);
  }
}

/** Whether this app is older than the server's minimum version; false if the server has none. */
export const isOutdated = (minimum: string | undefined) =>
  Version.parse(appVersion).compareTo(Version.parse(minimum)) < 0;

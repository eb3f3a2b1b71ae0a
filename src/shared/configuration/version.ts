/** What the update check compares with the oldest version that the server still takes: "3.9", or "3.9.1". */
export const appVersion = String(import.meta.env?.VITE_VERSION).replace(/\.0$/, '');

export class Version {
  constructor(
    readonly major: number,
    readonly minor: number,
    readonly patch: number,
  ) {}

  /** A part that is missing or no number counts as 0. */
  static parse(text = '') {
    const [major = 0, minor = 0, patch = 0] = text
      .split('.')
      .map((part) => (/^\d+$/.test(part.trim()) ? Number(part) : 0));
    return new Version(major, minor, patch);
  }

  /** Negative when this version is the lower one. */
  compareTo({ major, minor, patch }: Version) {
    return Math.sign(this.major - major || this.minor - minor || this.patch - patch);
  }
}

/** Whether the server takes only newer versions than this one; without a minimum it takes any. */
export const isOutdated = (minimum: string | undefined) =>
  Version.parse(appVersion).compareTo(Version.parse(minimum)) < 0;

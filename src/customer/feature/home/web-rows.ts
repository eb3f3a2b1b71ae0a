export type WebSection =
  | 'categories'
  | 'advertisements'
  | 'popular'
  | 'nearby'
  | 'explore'
  | 'rebooking'
  | 'campaigns'
  | 'recommended'
  | 'post'
  | 'providers'
  | 'trending'
  | 'recent'
  | 'featured'
  | 'all';

export interface WebHome {
  directBooking?: boolean | undefined;
  bidding?: boolean | undefined;
  rebooking?: boolean | undefined;
  /** Sections whose lists are empty or have failed. */
  empty: ReadonlySet<WebSection>;
}

/**
 * Returns the rows of the home page on wide windows, from top to bottom. If a section's neighbour is missing,
 * the section takes the whole row.
 */
export function webRows({ directBooking, bidding, rebooking, empty }: WebHome): readonly WebSection[][] {
  const rows: WebSection[][] = [
    ['categories'],
    ['advertisements', 'popular'],
    ['nearby', 'explore'],
    ['rebooking'],
    ['campaigns'],
    ['recommended'],
    ['post', 'providers'],
    ['trending'],
    ['recent'],
    ['featured'],
    ['all'],
  ];
  const isOff: Partial<Record<WebSection, boolean>> = {
    nearby: !directBooking,
    explore: !directBooking || empty.has('providers'),
    providers: !directBooking,
    post: !bidding,
    rebooking: !rebooking,
  };
  return rows
    .map((row) => row.filter((section) => !isOff[section] && !empty.has(section)))
    .filter((row) => row.length > 0);
}

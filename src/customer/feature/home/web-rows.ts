/** The parts of home on a wide window. */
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
  /** The lists that have come, and hold nothing. */
  empty: ReadonlySet<WebSection>;
}

/**
 * The rows of home on a wide window, from the top. What stands alone in its row has all of it: so a card is wide exactly
 * when its neighbour is missing.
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

import { network } from '#/platform/network';
import { sumOf } from '#/shared/money/poisha';
import { amount, isObject, many, type Of, type Reader, record, text } from '#/shared/records/record';

const Extra = record({
  id: text,
  bookingId: text,
  serviceAddonId: text,
  name: text,
  note: text,
  quantity: amount,
  unitPrice: amount,
  total: amount,
  photoFullPath: text,
  photoUrl: text,
  photo: text,
  /** "pending", "approved", "rejected" or "cancelled". */
  status: text,
  requestedByType: text,
  createdAt: text,
  respondedAt: text,
});

/** Work or material that a provider or serviceman wants to charge for, if the customer approves. */
export interface BookingExtra extends Omit<Of<typeof Extra>, 'photoFullPath' | 'photoUrl' | 'photo'> {
  readonly quantity: number;
  readonly total: number;
  readonly status: string;
  /** Full URL. */
  readonly photo: string | undefined;
}

export const BookingExtra: Reader<BookingExtra> = {
  read(value) {
    const extra = Extra.read(value);
    if (!extra) return undefined;
    const { photoFullPath, photoUrl, photo, quantity = 1, unitPrice = 0, ...rest } = extra;
    return {
      ...rest,
      quantity,
      unitPrice,
      total: extra.total ?? quantity * unitPrice,
      status: extra.status ?? 'pending',
      photo: addressOf(photoFullPath ?? photoUrl ?? photo),
    };
  },
  write: (extra) => Extra.toJson(extra),
};

/** Returns the full URL of a photo: the server sends some only as a path in its storage. */
function addressOf(photo: string | undefined) {
  if (!photo) return undefined;
  if (photo.startsWith('http')) return photo;
  return `${network.origin}/storage/app/public/${photo.replace(/^\//, '')}`;
}

/** Finds the extra work items in a response. Some responses wrap the list in an object. */
const listIn = (value: unknown) =>
  isObject(value) ? (value.data ?? value.extras ?? value.addons ?? value.items) : value;

export const extraList: Reader<readonly BookingExtra[]> = {
  read: (value) => many(BookingExtra).read(listIn(value)),
  write: many(BookingExtra).write,
};

/** Extra work item to pick from a list, with its usual price range. */
export const ExtraAddon = record({ id: text, name: text, unit: text, priceMin: amount, priceMax: amount });
export type ExtraAddon = Of<typeof ExtraAddon>;

export const addonList = (value: unknown) => many(ExtraAddon).read(listIn(value));

/** Extra work items that the customer was asked to approve together, as a chat message shows them. */
export const ExtraRequest = record({
  bookingId: text,
  readableId: text,
  items: extraList,
  total: amount,
  status: text,
});
export type ExtraRequest = Of<typeof ExtraRequest>;

export const isPending = ({ status }: BookingExtra) => status === 'pending';
export const isApproved = ({ status }: BookingExtra) => status === 'approved';

interface Asked {
  readonly extras?: readonly BookingExtra[] | undefined;
  readonly bookingStatus?: string | undefined;
}

/**
 * Returns the current status of an extra work item. If the job ended before the customer approved or rejected
 * the item, it is "unanswered".
 */
export const currentStatus = (status: string, bookingStatus: string | undefined) =>
  status === 'pending' && (bookingStatus === 'completed' || bookingStatus === 'canceled')
    ? 'unanswered'
    : status;

export const extrasOf = ({ extras = [], bookingStatus }: Asked = {}): readonly BookingExtra[] =>
  extras.map((extra) => ({ ...extra, status: currentStatus(extra.status, bookingStatus) }));

export const totalOf = (extras: readonly BookingExtra[]) => sumOf(...extras.map(({ total }) => total));

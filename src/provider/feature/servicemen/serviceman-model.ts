import { person } from '#/shared/records/person';
import { integer, many, type Of, one, type Reader, record, text } from '#/shared/records/record';

const account = {
  ...person,
  identificationImageFullPath: many(text),
};

const Account = record(account);

const Listed = record({ ...account, serviceman: one(record({ id: text })) });

const Details = record({
  id: text,
  user: one(Account),
  bookingsCount: one(record({ ongoing: integer, completed: integer, canceled: integer })),
});

export interface ServicemanModel {
  /** Id of the serviceman, which requests use. His account, `user`, has an id of its own. */
  readonly id: string;
  readonly user: Of<typeof Account>;
  readonly bookingsCount?: Of<typeof Details>['bookingsCount'];
}

/** Reads a list entry, which is an account with a field `serviceman`. */
export const ServicemanModel: Reader<ServicemanModel> = {
  read(value) {
    const { serviceman, ...user } = Listed.read(value) ?? {};
    return serviceman?.id ? { id: serviceman.id, user } : undefined;
  },
  write: ({ id, user }) => ({ ...(Account.toJson(user) as object), serviceman: { id } }),
};

/** Reads a single serviceman, whose account is in the field `user`. */
export function readServiceman(value: unknown): ServicemanModel | undefined {
  const { id, user = {}, bookingsCount } = Details.fromJson(value);
  return id ? { id, user, bookingsCount } : undefined;
}

export const nameOf = ({ user: { firstName = '', lastName = '' } }: ServicemanModel) =>
  `${firstName} ${lastName}`.trim();

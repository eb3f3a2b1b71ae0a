import { UserRound } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';

import { initialsOf } from '#/ui/pictures/initials';
import { Picture } from '#/ui/pictures/picture';
import { TextSkeleton } from '#/ui/status/skeleton';

import { PageLink } from './page-link';

interface AccountHeadProps {
  /** Title of the page, only for screen readers. */
  title: string;
  /** Name of the user, or another text if nobody is signed in. */
  name: string;
  initials?: string | undefined;
  contact?: string | undefined;
  picture?: string | undefined;
  loading?: boolean;
  /** URL of the page that a tap opens. */
  to: string;
  /** Buttons beside the user's name. */
  children?: ReactNode;
}

/** Picture, name and contact of the signed-in user, for the dark header of a tab. */
export const AccountHead = observer(function AccountHead(props: AccountHeadProps) {
  const { title, name, initials = name, contact, picture, loading = false, to, children } = props;
  return (
    <>
      <h1 className="sr-only">{title}</h1>
      <div className="-mx-2 flex min-h-18 items-center gap-1 py-2">
        <PageLink
          to={to}
          className="flex min-h-12 min-w-0 flex-1 items-center gap-3 rounded-xl px-2 py-1 text-start outline-white"
        >
          <HeadPortrait name={initials} picture={picture} />
          {loading ? (
            <span className="flex-1 [--field:#fff4]">
              <TextSkeleton className="text-large w-36 leading-snug" />
              <TextSkeleton className="text-small w-24" />
            </span>
          ) : (
            <span className="min-w-0 flex-1">
              <span className="text-large line-clamp-2 leading-snug font-bold">{name}</span>
              {contact && <span className="text-small block truncate text-white/85">{contact}</span>}
            </span>
          )}
        </PageLink>
        {children}
      </div>
    </>
  );
});

/** Profile picture for a dark background. Without a picture it shows the initials. */
export function HeadPortrait({ name, picture }: { name: string; picture: string | undefined }) {
  const initials = initialsOf(name);
  const stand = initials ? (
    <span className="text-default font-bold text-white">{initials}</span>
  ) : (
    <UserRound size={22} className="text-white" />
  );
  return picture ? (
    <Picture src={picture} alt="" className="size-11 rounded-full !bg-white/18" placeholder={stand} />
  ) : (
    <span aria-hidden className="grid size-11 shrink-0 place-items-center rounded-full bg-white/18">
      {stand}
    </span>
  );
}

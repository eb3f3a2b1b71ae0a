/*
 * Draws the two headings that the cards, the dialog and the page of a job post have in common: who
 * asks, and for which service. Both only show what the given post contains and load nothing.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/provider/images';
import { namesOf, type PostDetailsContent } from '#/shared/post/post-model';
import { Picture } from '#/ui/pictures/picture';
import { digits, t } from '#/ui/texts';

interface Props {
  post: PostDetailsContent;
}

/** Picture and name of the customer who wrote the job post, and the distance to the business. */
export const PostCustomer = observer(function PostCustomer({ post: { customer, distance } }: Props) {
  // A missing first or last name is dropped before joining, so no stray space remains. The unit is
  // cut from the distance because the translated text is given the bare number: "2.5 km" becomes
  // "2.5".
  return (
    <span className="flex min-w-0 items-center gap-3">
      <Picture
        src={customer?.profileImageFullPath}
        alt=""
        placeholder={Images.userPlaceHolder}
        className="size-11 shrink-0 rounded-full"
      />
      <span className="min-w-0">
        <span className="block truncate font-medium">
          {[customer?.firstName, customer?.lastName].filter(Boolean).join(' ')}
        </span>
        {distance && (
          <span className="text-hint text-small block">
            {t('mv_provider_km_away', { km: digits(distance.replace(/ *km$/i, '')) })}
          </span>
        )}
      </span>
    </span>
  );
});

/** Picture, name and subcategory of the service that the customer wants. */
export const PostService = observer(function PostService({ post }: Props) {
  const [name, kind] = namesOf(post);
  // Made of spans, because the card puts this inside a link within a heading, where block elements
  // such as `div` aren't allowed.
  return (
    <span className="flex items-center gap-3">
      <Picture src={post.service?.thumbnailFullPath} alt="" className="size-11 shrink-0 rounded-lg" />
      <span className="min-w-0">
        <span className="block truncate font-medium">{name}</span>
        <span className="text-hint text-small block truncate">{kind}</span>
      </span>
    </span>
  );
});

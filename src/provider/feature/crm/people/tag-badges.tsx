/*
 * Draws a row of small tinted labels, one for each tag, which can only be read.
 */
import type { CrmTag } from '#/shared/crm/crm-models';

import { tagTint } from './tag-color';

/**
 * Without tags this gives `false`, for which React draws nothing, so no empty row takes up space.
 */
export const TagBadges = ({ tags = [] }: { tags?: readonly CrmTag[] | undefined }) =>
  tags.length > 0 && (
    <span className="flex flex-wrap gap-1">
      {tags.map(({ id, name, color }) => (
        <span
          key={id}
          style={tagTint(color)}
          className="tinted text-small max-w-full truncate rounded-[1em] px-2 leading-normal font-medium"
        >
          {name}
        </span>
      ))}
    </span>
  );

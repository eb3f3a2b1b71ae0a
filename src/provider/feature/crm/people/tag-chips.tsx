/*
 * Draws the tags as toggle buttons. It keeps no state of its own: the parent passes in the chosen
 * ids, gets a new array through `onChange`, and must pass that back in before a chip looks
 * different.
 */
import { Check } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import type { CrmTag } from '#/shared/crm/crm-models';

import { tagTint } from './tag-color';

interface TagChipsProps {
  tags: readonly CrmTag[];
  /**
   * Ids, not names. A click never changes this array but builds a new one: from ['a', 'b'], a
   * click on a gives ['b'], and a click on c gives ['a', 'b', 'c'].
   */
  chosen: readonly string[];
  onChange: (chosen: string[]) => void;
}

/** Chips to choose any number of tags. The result keeps the order in which they were chosen. */
export const TagChips = observer(function TagChips({ tags, chosen, onChange }: TagChipsProps) {
  return (
    <div className="flex flex-wrap gap-2">
      {tags.map(({ id = '', name, color }) => {
        const isChosen = chosen.includes(id);
        return (
          <button
            key={id}
            type="button"
            aria-pressed={isChosen}
            style={tagTint(color)}
            onClick={() => onChange(isChosen ? chosen.filter((other) => other !== id) : [...chosen, id])}
            className="tinted inline-flex min-h-11 max-w-full items-center gap-1.5 rounded-full border border-transparent px-4 py-1.5 font-medium aria-pressed:border-(--tint)"
          >
            {isChosen && <Check size={17} strokeWidth={2.4} aria-hidden className="shrink-0" />}
            <span className="min-w-0 wrap-anywhere">{name}</span>
          </button>
        );
      })}
    </div>
  );
});

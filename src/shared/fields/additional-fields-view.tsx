/*
 * Lays out a widget for each answer, in a grid that gets its second column by the width of the
 * section, not of the screen. The key joins the field's id with the answer's title, so answers
 * that share an id stay apart as long as their titles differ.
 */
import { observer } from 'mobx-react-lite';

import { AdditionalFieldWidget } from './additional-field-widget';
import type { AdditionalFields } from './additional-fields';

interface AdditionalFieldsProps {
  fields: AdditionalFields;
  /**
   * An empty title leaves out the heading.
   */
  title: string;
  checked?: boolean;
}

/** The questions that Morvane's staff have added to a form. Renders nothing if there are none. */
export const AdditionalFieldsView = observer(function AdditionalFieldsView({
  fields,
  title,
  checked = false,
}: AdditionalFieldsProps) {
  if (fields.answers.length === 0) return null;
  return (
    <section className="@container">
      {title && <h2 className="text-large mb-4 font-bold">{title}</h2>}
      <div className="grid items-start gap-x-5 gap-y-4 @lg:grid-cols-2">
        {fields.answers.map((answer) => (
          <AdditionalFieldWidget
            key={`${answer.field.id} ${answer.title}`}
            answer={answer}
            checked={checked}
          />
        ))}
      </div>
    </section>
  );
});

import { observer } from 'mobx-react-lite';

import { AdditionalFieldWidget } from './additional-field-widget';
import type { AdditionalFields } from './additional-fields';
import type { FileSettings } from './file-upload-field';

interface AdditionalFieldsProps {
  fields: AdditionalFields;
  files: FileSettings;
  title: string;
  checked?: boolean;
}

/** The business's own questions under a heading, in two columns where there is room; nothing when it asks none. */
export const AdditionalFieldsView = observer(function AdditionalFieldsView({
  fields,
  files,
  title,
  checked = false,
}: AdditionalFieldsProps) {
  if (fields.answers.length === 0) return null;
  return (
    <section className="@container">
      <h2 className="text-large mb-4 font-bold">{title}</h2>
      <div className="grid items-start gap-x-5 gap-y-4 @lg:grid-cols-2">
        {fields.answers.map((answer) => (
          <AdditionalFieldWidget
            key={`${answer.field.id} ${answer.title}`}
            answer={answer}
            files={files}
            checked={checked}
          />
        ))}
      </div>
    </section>
  );
});

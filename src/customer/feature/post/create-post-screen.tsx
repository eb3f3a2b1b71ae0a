/*
 * Shows the questions of a job post and sends the answers. The draft supplies a `PostForm`, and
 * the questions write straight into that object, so there is no second copy to keep in step. On
 * submit the answers are checked in the order of the page, and the first gap stops the sending
 * with a message. A complete form goes through `draft.save` to `CreatePostController`. Additional
 * instructions are typed in a sheet with a draft of its own and reach the form only when that
 * sheet closes with a text.
 */
import { CirclePlus, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { hasContact } from '#/customer/feature/checkout/booking-address';
import { Answer, Question } from '#/customer/feature/checkout/question';
import { ContactPerson, CustomerAddress } from '#/customer/feature/checkout/service-place';
import { timeProblem } from '#/customer/feature/schedule/schedule-controller';
import { ServiceSchedule } from '#/customer/feature/schedule/service-schedule';
import { markDoneHere } from '#/customer/guards';
import { pages } from '#/customer/pages';
import { Loaded } from '#/shared/api/loaded';
import type { Draft } from '#/shared/form/draft';
import { EarlierText } from '#/shared/form/earlier-text';
import { Fields } from '#/shared/form/fields';
import { SheetForm } from '#/shared/form/sheet-form';
import { useDraft } from '#/shared/form/use-draft';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { TextField } from '#/ui/fields/text-field';
import { useLayer } from '#/ui/layer';
import { showMessage } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

import { CreatePostController } from './create-post-controller';
import type { PostForm } from './post-form';
import { pickService } from './subcategory-service-view';

/**
 * Names the question that gets marked. Each value belongs to one `Question` below, so a new check
 * in `problem` needs a matching `missing` there.
 */
type Missing = 'schedule' | 'place' | 'service' | 'description';

/** Form for a post to all providers: what the customer needs, when and where. */
export const CreatePostScreen = observer(function CreatePostScreen({ draft }: { draft: Draft<PostForm> }) {
  return <Loaded load={draft.form}>{(form) => <Questions draft={draft} form={form} />}</Loaded>;
});

interface QuestionsProps {
  draft: Draft<PostForm>;
  form: PostForm;
}

const Questions = observer(function Questions({ draft, form }: QuestionsProps) {
  const posts = find(CreatePostController);
  // The question that was the first gap at the last submit. It stays undefined until then, so a
  // fresh form shows no marks.
  const [asked, setAsked] = useState<Missing>();
  const { service, schedule, visit } = form;
  const { address } = visit;

  // Returns the first gap and its message, or undefined if the form can be sent. The order follows
  // the page: with both time and description missing, the customer hears about the time first.
  const problem = (): [Missing, string] | undefined => {
    const { scheduleTime } = schedule;
    if (!scheduleTime) return ['schedule', t('select_your_preferable_booking_time')];
    // The time can also be the text 'asap', which can't be too late, so only a picked `Date` is
    // checked.
    const late = scheduleTime instanceof Date && timeProblem(scheduleTime);
    if (late) return ['schedule', late];
    if (!address.address) return ['place', t('add_address_first')];
    if (!hasContact(address)) return ['place', t('please_input_contact_person_name_and_phone_number')];
    if (!service) return ['service', t('nearest_service_will_do')];
    // Spaces alone don't count as a description. The controller trims the text in the same way
    // before sending it.
    return form.description.trim() ? undefined : ['description', t('enter_service_description')];
  };
  const [where, text] = problem() ?? [];
  // A mark shows only while the gap found at the last submit is still the first one. Say the time
  // was missing: `asked` is 'schedule'. Once a time is picked, the first gap may be 'service'; the
  // two differ, so the mark goes away and the service isn't marked before the next submit.
  const missing = asked === where ? where : undefined;
  const create = async () => {
    // This comes before the check for a message, so that submitting a complete form sets it to
    // undefined and clears the old mark.
    setAsked(where);
    if (text) return showMessage(text, { type: 'info' });
    // Taken before the request starts. Afterwards the customer may be on another page, and
    // `navigator.here` would no longer mean this one.
    const { here } = navigator;
    // Runs after the saving. A customer who has moved on in the meantime gets just a message and
    // isn't pulled away from the new page; otherwise the confirmation takes the place of the form.
    const leave = () => {
      if (here.isLeft) {
        showMessage(t('your_post_has_been_created_successfully'), { type: 'success' });
        return;
      }
      navigator.replace(markDoneHere(pages.postCreated({})));
    };
    // The first argument isn't needed because `form` is already at hand. `earlier` lets the
    // controller recognise a post that an earlier form may already have created.
    await draft.save((_, earlier) => posts.createCustomPost(form, address, earlier), leave);
    return undefined;
  };

  return (
    <Form send={create} className="grid gap-3">
      {/* Show the notice about restored text only if there is a description. */}
      {form.description && <EarlierText draft={draft} onForget={() => setAsked(undefined)} />}
      <Question title={t('preferable_time')} missing={missing === 'schedule'}>
        <ServiceSchedule schedule={schedule} />
      </Question>
      <Question title={t('where_you_want_to_take_the_service')} missing={missing === 'place'}>
        <div className="grid gap-2">
          <CustomerAddress visit={visit} />
          <ContactPerson visit={visit} />
        </div>
      </Question>
      <Question title={t('what_do_you_need')} missing={missing === 'service'}>
        <Answer
          icon={
            service ? (
              <Picture src={service.thumbnailFullPath} alt="" className="size-10 rounded-full" />
            ) : (
              <CirclePlus size={20} aria-hidden />
            )
          }
          action={t(service ? 'change' : 'choose')}
          onChange={async () => {
            const picked = await pickService();
            // Leaving the picker without a choice keeps the service that was set before.
            if (picked) form.service = picked;
          }}
        >
          {service?.name ?? <span className="text-hint">{t('nearest_service_will_do')}</span>}
        </Answer>
      </Question>
      <Question
        title={t('provide_service_description')}
        hint={t('create_service_request_instruction')}
        missing={missing === 'description'}
      >
        <TextField
          hideLabel
          label={t('provide_service_description')}
          rows={5}
          value={form.description}
          onChange={(typed) => {
            form.description = typed;
          }}
        />
        <Instructions form={form} />
      </Question>
      <Button wide type="submit" className="mt-2">
        {t('create_post')}
      </Button>
    </Form>
  );
});

/** Additional instructions for providers, each with a button to remove it. */
const Instructions = observer(function Instructions({ form }: { form: PostForm }) {
  const add = async () => {
    const text = await navigator.sheet<string>(<AdditionalInstructionDialog />, {
      title: t('add_additional_instruction'),
      width: 480,
    }).result;
    // A sheet that closes without a text adds nothing. Otherwise a new array takes the place of
    // the old one, which stays unchanged.
    if (text) form.instructions = [...form.instructions, text];
  };
  return (
    <>
      <ul className="mt-3 grid gap-2 empty:hidden">
        {form.instructions.map((text, index) => (
          // oxlint-disable-next-line react/no-array-index-key
          <li key={index} className="bg-accent/8 flex items-center gap-2 rounded-lg ps-4">
            <span className="min-w-0 flex-1 py-2 wrap-anywhere">{text}</span>
            <button
              type="button"
              aria-label={`${t('remove')}: ${text}`}
              className="icon-button size-11"
              onClick={() => {
                // Removes by position and not by text, so of two equal instructions only the
                // tapped one goes: index 1 of a, a, b leaves a, b.
                form.instructions = form.instructions.toSpliced(index, 1);
              }}
            >
              <X size={16} />
            </button>
          </li>
        ))}
      </ul>
      <Button look="plain" icon={<CirclePlus size={20} />} className="-ms-3 mt-1" onClick={() => void add()}>
        {t('add_additional_instruction')}
      </Button>
    </>
  );
});

/**
 * Asks for one instruction and closes the sheet with the trimmed text as its result. Nothing goes
 * to the server here, so `send` succeeds at once and `leave` does the real work. `isComplete` and
 * the error message use the same trimmed test, so both treat a text of spaces as missing.
 */
const AdditionalInstructionDialog = observer(function AdditionalInstructionDialog() {
  const layer = useLayer<string>();
  const draft = useDraft('instruction for a post', () => new Fields({ text: '' }), { endsWithPage: true });
  return (
    <SheetForm
      draft={draft}
      send={async () => true}
      leave={({ values }) => layer.close(values.text.trim())}
      button={t('add')}
      isComplete={({ values }) => values.text.trim() !== ''}
    >
      {(form, checked) => (
        <TextField
          hideLabel
          label={t('add_additional_instruction')}
          placeholder={t('write_something')}
          rows={3}
          {...form.field('text')}
          error={checked && !form.values.text.trim() ? t('enter_additional_instruction') : undefined}
        />
      )}
    </SheetForm>
  );
});

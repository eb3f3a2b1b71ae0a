import { CirclePlus, X } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { hasContact, selectedAddressModel } from '#/customer/feature/checkout/booking-address';
import { Answer, Question } from '#/customer/feature/checkout/question';
import { ContactPerson, CustomerAddress } from '#/customer/feature/checkout/service-place';
import { LocationController } from '#/customer/feature/location/location-controller';
import { ScheduleController, timeProblem } from '#/customer/feature/schedule/schedule-controller';
import { ServiceSchedule } from '#/customer/feature/schedule/service-schedule';
import { pages } from '#/customer/pages';
import { savedAddress } from '#/shared/address/saved-address';
import { Button } from '#/ui/button';
import { useLayer } from '#/ui/layer';
import { showMessage, snackBarPlace } from '#/ui/messages';
import { navigator } from '#/ui/navigator';
import { Picture } from '#/ui/picture';
import { find } from '#/ui/registry';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';

import { CreatePostController } from './create-post-controller';
import { pickService } from './subcategory-service-view';

type Missing = 'schedule' | 'place' | 'service' | 'description';

/** Asks what the customer needs, when and where, for providers to make offers. */
export const CreatePostScreen = observer(function CreatePostScreen() {
  const layer = useLayer();
  const posts = find(CreatePostController);
  const [schedule] = useState(() => new ScheduleController());
  const [missing, setMissing] = useState<Missing>();
  const { selectedService: service } = posts;
  const address = selectedAddressModel(savedAddress.read(), find(LocationController).selectedAddress);

  const problem = (): [Missing, string] | undefined => {
    const { scheduleTime } = schedule;
    if (!scheduleTime) return ['schedule', t('select_your_preferable_booking_time')];
    const late = scheduleTime instanceof Date && timeProblem(scheduleTime);
    if (late) return ['schedule', late];
    if (!address.address) return ['place', t('add_address_first')];
    if (!hasContact(address)) return ['place', t('please_input_contact_person_name_and_phone_number')];
    if (!service) return ['service', t('select_your_desired_service')];
    return posts.description.trim() ? undefined : ['description', t('enter_service_description')];
  };
  const create = async () => {
    const [where, text] = problem() ?? [];
    setMissing(where);
    if (text) return showMessage(text, { type: 'info' });
    // "As soon as possible" counts from now.
    const isCreated = await posts.createCustomPost(schedule.scheduleText ?? '', address);
    if (!isCreated) return undefined;
    // An earlier try may have failed.
    snackBarPlace.hide();
    if (navigator.topPage === layer) navigator.replace(pages.postCreated({}));
    // Whoever has gone on meanwhile stays there.
    else showMessage(t('your_post_has_been_created_successfully'), { type: 'success' });
    return undefined;
  };

  return (
    <div className="grid gap-3">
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
            if (picked) posts.updateSelectedService(picked);
          }}
        >
          {service?.name ?? <span className="text-hint">{t('select_your_desired_service')}</span>}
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
          rows={4}
          value={posts.description}
          onChange={(text) => {
            posts.description = text;
          }}
        />
        <Instructions />
      </Question>
      <Question title={t('preferable_time')} missing={missing === 'schedule'}>
        <ServiceSchedule schedule={schedule} />
      </Question>
      <Question title={t('where_you_want_to_take_the_service')} missing={missing === 'place'}>
        <div className="grid gap-2">
          <CustomerAddress address={address} />
          <ContactPerson address={address} />
        </div>
      </Question>
      <Button wide busy={posts.isCreating} className="mt-2" onClick={() => void create()}>
        {t('create_post')}
      </Button>
    </div>
  );
});

/** What else providers should know, one by one. */
const Instructions = observer(function Instructions() {
  const posts = find(CreatePostController);
  const add = async () => {
    const text = await navigator.sheet<string>(<AdditionalInstructionDialog />, {
      title: t('add_additional_instruction'),
      width: 480,
    }).result;
    if (text) posts.additionalInstructions = [...posts.additionalInstructions, text];
  };
  return (
    <>
      <ul className="mt-3 grid gap-2 empty:hidden">
        {posts.additionalInstructions.map((text, index) => (
          // oxlint-disable-next-line react/no-array-index-key
          <li key={index} className="bg-accent/8 flex items-center gap-2 rounded-lg ps-4">
            <span className="min-w-0 flex-1 py-2 wrap-anywhere">{text}</span>
            <button
              type="button"
              aria-label={`${t('remove')}: ${text}`}
              className="icon-button size-11"
              onClick={() => {
                posts.additionalInstructions = posts.additionalInstructions.toSpliced(index, 1);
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

const AdditionalInstructionDialog = observer(function AdditionalInstructionDialog() {
  const layer = useLayer<string>();
  const [text, setText] = useState('');
  return (
    <form
      className="flex flex-col gap-4 p-5"
      onSubmit={(event) => {
        event.preventDefault();
        layer.close(text.trim());
      }}
    >
      <TextField
        hideLabel
        label={t('add_additional_instruction')}
        placeholder={t('write_something')}
        rows={3}
        value={text}
        onChange={setText}
      />
      <Button type="submit" wide disabled={!text.trim()}>
        {t('add')}
      </Button>
    </form>
  );
});

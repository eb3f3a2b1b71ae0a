import { List } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';

import { SharedImages } from '#/shared/images/pictures';
import { side } from '#/shared/side/side';
import { Button } from '#/ui/button';
import { focusFirstError } from '#/ui/focus-first-error';
import { navigator } from '#/ui/navigator';
import { Screen } from '#/ui/screen';
import { SelectField } from '#/ui/select-field';
import { TextField } from '#/ui/text-field';
import { t } from '#/ui/texts';
import { layout } from '#/ui/width';
import { word } from '#/ui/words';

import { SuggestServiceController } from './suggest-service-controller';

/** Asks for a service that nobody offers yet. */
export default observer(function SuggestServiceScreen() {
  const [form] = useState(() => new SuggestServiceController());
  const element = useRef<HTMLFormElement>(null);
  useEffect(() => void form.getCategoryList(), [form]);
  const { showInputField, isLoading } = form;

  const press = async () => {
    if (!showInputField) form.showInputField = true;
    else if (!(await form.submitNewServiceRequest())) focusFirstError(element.current);
  };
  return (
    <Screen title={t('service_request')} actions={<SeeRequests />}>
      <form
        ref={element}
        noValidate
        className="mx-auto flex w-full max-w-120 flex-col items-center text-center"
        // The second tap of a double tap would send the fields that the first one has opened.
        onClickCapture={(event) => {
          if (event.detail > 1) event.preventDefault();
        }}
        onSubmit={(event) => {
          event.preventDefault();
          void press();
        }}
      >
        <h2 className="text-extra-large mt-2 font-bold">{t('tell_us_more_about_your_service')}</h2>
        <p className="text-hint mt-1.5 text-pretty">{t('suggest_more_service_that_you_willing')}</p>
        <img
          src={SharedImages.suggestServiceIcon}
          alt=""
          className={`my-6 transition-[width] duration-500 ${showInputField ? 'w-18' : 'w-36'}`}
        />
        <div
          inert={!showInputField}
          className={`grid w-full text-start transition-[grid-template-rows,opacity] duration-500 ${showInputField ? 'grid-rows-[1fr]' : 'grid-rows-[0fr] opacity-0'}`}
        >
          <div className="min-h-0 overflow-hidden">
            <SuggestServiceInputField form={form} />
          </div>
        </div>
        <Button type="submit" busy={isLoading} className="w-60">
          {t(showInputField ? 'send_request' : 'request_for_service')}
        </Button>
      </form>
    </Screen>
  );
});

const SeeRequests = observer(function SeeRequests() {
  const open = () => navigator.to(side().links.suggestions?.() ?? '/');
  if (layout.isDesktop) {
    return (
      <Button look="outlined" onClick={open}>
        {t('see_request')}
      </Button>
    );
  }
  return (
    <button type="button" aria-label={t('see_request')} onClick={open} className="icon-button size-11">
      <List size={22} />
    </button>
  );
});

const SuggestServiceInputField = observer(function SuggestServiceInputField({
  form,
}: {
  form: SuggestServiceController;
}) {
  const { categoryList, categories, problems } = form;
  return (
    // The padding leaves room for the rings around the fields.
    <div className="flex flex-col gap-4 p-1 pb-7">
      <SelectField
        starred
        label={t('service_category')}
        placeholder={t('select_category')}
        error={problems.category}
        disabled={!categoryList.value}
        hint={
          categoryList.failed &&
          !categoryList.value && (
            <button type="button" className="link min-h-11" onClick={() => void categoryList.retry()}>
              {word('try_again')}
            </button>
          )
        }
        options={categories}
        value={form.categoryId}
        onChange={(id) => (form.categoryId = id)}
      />
      <TextField
        starred
        label={t('service_name')}
        placeholder={t('service_name_hint')}
        enterKeyHint="next"
        maxLength={191}
        value={form.serviceName}
        onChange={(text) => (form.serviceName = text)}
        error={problems.name}
      />
      <TextField
        starred
        rows={2}
        label={t('provide_some_details')}
        placeholder={t('suggestion_hint')}
        value={form.serviceDescription}
        onChange={(text) => (form.serviceDescription = text)}
        error={problems.description}
      />
    </div>
  );
});

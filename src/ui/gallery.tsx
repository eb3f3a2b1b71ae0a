import './theme.css';
import { configure } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { createRoot } from 'react-dom/client';

import { Button } from './button';
import { Messages } from './messages';
import { navigator } from './navigator';
import { IdentityField, PhoneField } from './phone-field';
import { SearchField } from './search-field';
import { Stage } from './stage';
import { TextField } from './text-field';
import { texts } from './texts';
import { theme } from './theme';

// All controls on one page, to look at and to copy from. Only the development server shows it: /gallery.html.

function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className="card flex min-w-0 flex-col gap-4 p-5" data-group={title}>
      <h2 className="text-hint text-small font-medium tracking-wide uppercase">{title}</h2>
      {children}
    </section>
  );
}

/** Bengali and English side by side in the source, as the gallery has no language table. */
const say = (bn: string, en: string) => (texts.language === 'bn' ? bn : en);

const Fields = observer(function Fields() {
  const [name, setName] = useState('');
  const [phone, setPhone] = useState('');
  const [identity, setIdentity] = useState('');
  const [dialCode, setDialCode] = useState('+880');
  const [wanted, setWanted] = useState('');
  return (
    <Group title="Fields">
      <TextField label={say('নাম', 'Name')} value={name} onChange={setName} starred />
      <PhoneField
        label={say('ফোন নম্বর', 'Phone number')}
        dialCode={dialCode}
        onDialCode={setDialCode}
        value={phone}
        onChange={setPhone}
        placeholder="1712 345678"
      />
      <IdentityField
        label={say('ফোন বা ইমেইল', 'Phone or email')}
        dialCode={dialCode}
        onDialCode={setDialCode}
        value={identity}
        onChange={setIdentity}
        error={identity === 'x' ? say('সঠিক ফোন নম্বর দিন', 'Enter a valid phone number') : undefined}
      />
      <SearchField
        value={wanted}
        onChange={setWanted}
        placeholder={say('কী সেবা খুঁজছেন?', 'What do you need?')}
      />
    </Group>
  );
});

const Gallery = observer(function Gallery() {
  return (
    <div className="bg-soft min-h-full p-4">
      <div className="mx-auto mb-4 flex max-w-6xl gap-2">
        <Button small look="outlined" onClick={() => texts.use(texts.language === 'bn' ? 'en' : 'bn', {})}>
          {say('English', 'বাংলা')}
        </Button>
        <Button small look="outlined" onClick={() => theme.use('shell', !theme.dark)}>
          {theme.dark ? say('দিন', 'Light') : say('রাত', 'Dark')}
        </Button>
      </div>
      <div className="tablet:columns-2 desktop:columns-3 mx-auto max-w-6xl gap-4 *:mb-4 *:break-inside-avoid">
        <Fields />
      </div>
    </div>
  );
});

configure({ enforceActions: 'never' });
const wish = new URLSearchParams(location.search);
texts.use(wish.get('language') === 'en' ? 'en' : 'bn', {});
theme.use('shell', wish.has('dark'));
navigator.show(<Gallery />);
const root = document.querySelector('#app');
if (root)
  createRoot(root).render(
    <>
      <Stage />
      <Messages />
    </>,
  );

import './theme.css';
import { Pencil, Share2, Trash2, Wallet } from 'lucide-react';
import { configure } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { createRoot } from 'react-dom/client';

import { Button } from './button';
import type { DateRange } from './calendar';
import { CheckBox } from './check-box';
import { Choice } from './choice';
import { CodeField } from './code-field';
import { confirm } from './confirm';
import { DateField, DateRangeField } from './date-field';
import { MenuButton } from './menu';
import { Messages, showMessage } from './messages';
import { navigator } from './navigator';
import { IdentityField, PhoneField } from './phone-field';
import { SearchField } from './search-field';
import { SelectField } from './select-field';
import { Stage } from './stage';
import { Switch } from './switch';
import { Tabs } from './tabs';
import { TextField } from './text-field';
import { texts } from './texts';
import { theme } from './theme';
import { TimeField } from './time-field';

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

const jobs = () => [
  {
    value: 'cleaning',
    label: say('বাসা পরিষ্কার', 'Home cleaning'),
    note: say('রান্নাঘর ও বাথরুমসহ', 'Kitchen and bathroom too'),
  },
  { value: 'ac', label: say('এসি মেরামত', 'AC repair') },
  { value: 'plumbing', label: say('স্যানিটারি', 'Plumbing'), disabled: true },
];

const areas = () =>
  [
    ['ধানমন্ডি', 'Dhanmondi'],
    ['গুলশান', 'Gulshan'],
    ['বনানী', 'Banani'],
    ['উত্তরা', 'Uttara'],
    ['মিরপুর', 'Mirpur'],
    ['মোহাম্মদপুর', 'Mohammadpur'],
    ['বসুন্ধরা', 'Bashundhara'],
    ['খিলগাঁও', 'Khilgaon'],
    ['যাত্রাবাড়ী', 'Jatrabari'],
    ['লালমাটিয়া', 'Lalmatia'],
    ['তেজগাঁও', 'Tejgaon'],
    ['বাড্ডা', 'Badda'],
  ].map(([bn = '', en = '']) => ({ value: en, label: say(bn, en) }));

const Choices = observer(function Choices() {
  const [job, setJob] = useState('ac');
  const [area, setArea] = useState<string>();
  const [on, setOn] = useState(true);
  return (
    <Group title="Choices">
      <Choice label={say('কী কাজ?', 'Which job?')} value={job} onChange={setJob} options={jobs()} />
      <Choice
        label={say('কীভাবে দেবেন?', 'How will you pay?')}
        look="cards"
        value={job}
        onChange={setJob}
        options={jobs().map((option) => ({ ...option, icon: <Wallet size={22} className="text-accent" /> }))}
      />
      <SelectField
        label={say('এলাকা', 'Area')}
        placeholder={say('এলাকা বেছে নিন', 'Choose an area')}
        value={area}
        onChange={setArea}
        options={areas()}
        starred
      />
      <Switch
        label={say('নোটিফিকেশন', 'Notifications')}
        note={say('বুকিংয়ের খবর সাথে সাথে পাবেন', 'News of your bookings at once')}
        on={on}
        onChange={setOn}
      />
      <CheckBox checked={on} onChange={setOn}>
        {say('শর্তাবলিতে রাজি', 'I agree with the terms')}
      </CheckBox>
    </Group>
  );
});

const Switching = observer(function Switching() {
  const [tab, setTab] = useState('all');
  const tabs = [
    { value: 'all', label: say('সব', 'All'), count: 24 },
    { value: 'pending', label: say('অপেক্ষমাণ', 'Pending'), count: 3 },
    { value: 'accepted', label: say('গৃহীত', 'Accepted') },
    { value: 'ongoing', label: say('চলমান', 'Ongoing') },
    { value: 'completed', label: say('সম্পন্ন', 'Completed') },
    { value: 'canceled', label: say('বাতিল', 'Cancelled') },
  ];
  return (
    <Group title="Tabs, menu, questions">
      <Tabs label={say('বুকিং', 'Bookings')} tabs={tabs} value={tab} onChange={setTab} />
      <Tabs label={say('বুকিং', 'Bookings')} tabs={tabs} value={tab} onChange={setTab} look="pill" />
      <Tabs label={say('সময়', 'Time')} tabs={tabs.slice(0, 2)} value={tab} onChange={setTab} wide />
      <div className="flex items-center justify-between gap-3">
        <Button
          look="outlined"
          onClick={async () => {
            const yes = await confirm({
              icon: <Trash2 size={40} strokeWidth={1.5} className="text-danger" />,
              title: say('বুকিং বাতিল করবেন?', 'Cancel this booking?'),
              description: say('একবার বাতিল করলে আর ফেরানো যাবে না।', "This can't be undone."),
              danger: true,
              run: () => new Promise((done) => setTimeout(done, 1200)),
            });
            if (yes) showMessage(say('বাতিল হয়েছে', 'Cancelled'), { type: 'success' });
          }}
        >
          {say('বাতিল করুন', 'Cancel it')}
        </Button>
        <MenuButton
          label={say('আরও', 'More')}
          actions={[
            { label: say('সম্পাদনা', 'Edit'), icon: <Pencil size={20} />, onClick: () => showMessage('Edit') },
            { label: say('শেয়ার', 'Share'), icon: <Share2 size={20} />, onClick: () => showMessage('Share') },
            {
              label: say('মুছে ফেলুন', 'Delete'),
              icon: <Trash2 size={20} />,
              danger: true,
              onClick: () => showMessage('Delete'),
            },
          ]}
        />
      </div>
    </Group>
  );
});

const Dates = observer(function Dates() {
  const [day, setDay] = useState<Date>();
  const [range, setRange] = useState<DateRange>();
  const [time, setTime] = useState<Date>();
  const [code, setCode] = useState('');
  return (
    <Group title="Dates, times, codes">
      <DateField
        label={say('কোন দিন?', 'Which day?')}
        placeholder={say('তারিখ বেছে নিন', 'Choose a date')}
        value={day}
        onChange={setDay}
        from={new Date()}
        isClosed={(day) => day.getDay() === 5}
      />
      <DateField
        label={say('জন্মদিন', 'Birthday')}
        placeholder={say('তারিখ বেছে নিন', 'Choose a date')}
        value={day}
        onChange={setDay}
        to={new Date()}
        farAway
      />
      <DateRangeField
        label={say('কত দিন?', 'From when to when?')}
        placeholder={say('শুরু ও শেষ', 'Start and end')}
        value={range}
        onChange={setRange}
      />
      <TimeField label={say('কখন?', 'What time?')} placeholder="--:--" value={time} onChange={setTime} />
      <CodeField
        label={say('এসএমএসের কোড', 'Code from the message')}
        value={code}
        onChange={setCode}
        error={code === '123456' ? say('কোডটি মেলেনি', "That isn't the code") : undefined}
      />
    </Group>
  );
});

const Gallery = observer(function Gallery() {
  return (
    <div className="min-h-full p-4">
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
        <Choices />
        <Switching />
        <Dates />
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

/*
 * Mounts a small app of two pages: groups of controls with sample values, and a long list that
 * loads in steps. The code at the end picks language and theme from the address, registers the
 * pages, opens one or both and only then renders. The groups hold their own state, often with one
 * value behind several controls, so that a change in one shows in the others. They are observers
 * because `say` reads `texts.language` while they render. `pause` takes the place of a server, and
 * most pictures are drawn in the code.
 */
import { CalendarX2, Pencil, Share2, Trash2, UserRound, Wallet } from 'lucide-react';

import './theme.css';
import { configure, observable, observableRef } from 'mobx';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { createRoot } from 'react-dom/client';

import { clock } from '#/platform/clock';
import { pause } from '#/platform/pause';
import type { DateRange } from '#/ui/fields/calendar';
import { CheckBox } from '#/ui/fields/check-box';
import { ChipChoice } from '#/ui/fields/chip-choice';
import { Choice } from '#/ui/fields/choice';
import { CodeField } from '#/ui/fields/code-field';
import { DateField, DateRangeField } from '#/ui/fields/date-field';
import { IdentityField, PhoneField } from '#/ui/fields/phone-field';
import { RangeSlider } from '#/ui/fields/range-slider';
import { SearchField } from '#/ui/fields/search-field';
import { SelectField } from '#/ui/fields/select-field';
import { Stepper } from '#/ui/fields/stepper';
import { Switch } from '#/ui/fields/switch';
import { TextField } from '#/ui/fields/text-field';
import { TimeField } from '#/ui/fields/time-field';
import { Carousel } from '#/ui/lists/carousel';
import { Connector } from '#/ui/lists/connector';
import { Expandable } from '#/ui/lists/expandable';
import { FewLines } from '#/ui/lists/few-lines';
import { MoreList } from '#/ui/lists/more-list';
import { Shelf } from '#/ui/lists/shelf';
import { SwipeRow } from '#/ui/lists/swipe-row';
import { confirm } from '#/ui/panels/confirm';
import { MenuButton } from '#/ui/panels/menu';
import { Tooltip } from '#/ui/panels/tooltip';
import { Picture } from '#/ui/pictures/picture';
import { ZoomBox } from '#/ui/pictures/zoom-box';
import { EmptyView } from '#/ui/status/empty-view';
import { Skeletons } from '#/ui/status/skeleton';
import { Tabs } from '#/ui/tabs/tabs';

import { Button } from './button';
import { Chip } from './chip';
import { ClippedText } from './clipped-text';
import { Messages, showMessage } from './messages';
import { navigator } from './navigator';
import { page } from './page';
import { Rating, RatingField } from './rating';
import { Screen } from './screen';
import { Stage } from './stage';
import { digits, texts } from './texts';
import { theme } from './theme';
import { layout } from './width';

// This file shows all controls on one page, to look at and to copy from. Only the development server has the
// page: /gallery.html.

function Group({ title, children }: { title: string; children: ReactNode }) {
  // Callers pass the title in English whatever the language, so `data-group` stays a steady name
  // to find a group by.
  return (
    <section className="card flex min-w-0 flex-col gap-4 p-5" data-group={title}>
      <h2 className="text-hint text-small font-medium tracking-wide uppercase">{title}</h2>
      {children}
    </section>
  );
}

/**
 * Returns the text in the chosen language. `t()` doesn't work here, since the gallery loads no language file.
 */
const say = (bn: string, en: string) => (texts.language === 'bn' ? bn : en);

/**
 * To see the error of the last phone field, type a single "x". The test is for exactly that text,
 * so "xy" takes the error away again.
 */
const Fields = observer(function Fields() {
  const [name, setName] = useState('');
  const [phone, setPhone] = useState('');
  const [identity, setIdentity] = useState('');
  // Shared by the phone field and the field for phone or email: a code chosen in one shows in the
  // other.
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
        placeholder={say('কী সার্ভিস খুঁজছেন?', 'What do you need?')}
      />
    </Group>
  );
});

/**
 * A function and not a constant, because `say` has to run at each render. A constant would get its
 * labels while the module loads, before the code at the end has chosen the language. The three
 * options differ on purpose of display: one with a note, one plain, one disabled.
 */
const jobs = () => [
  {
    value: 'cleaning',
    label: say('বাসা পরিষ্কার', 'Home cleaning'),
    note: say('রান্নাঘর ও বাথরুমসহ', 'Kitchen and bathroom too'),
  },
  { value: 'ac', label: say('এসি মেরামত', 'AC repair') },
  { value: 'plumbing', label: say('স্যানিটারি', 'Plumbing'), disabled: true },
];

/**
 * Uses the English name as the value in both languages, so that a chosen area stays chosen when
 * the language changes: "Gulshan" remains the value while its label turns to Bengali. The values
 * also serve as React keys, so they must differ. The defaults in the pattern are for the type
 * checker, as each pair has both names.
 */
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

/**
 * Two values drive four controls here: `job` belongs to both looks of `Choice`, and `on` to the
 * switch and the check box. Changing one of a pair therefore moves the other.
 */
const Choices = observer(function Choices() {
  // Has to be one of the values in `jobs()`, or the choices would start with a value that no
  // option has.
  const [job, setJob] = useState('ac');
  // Starts as `undefined`, which stands for no choice yet, so that the field has a reason to show
  // its placeholder.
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
        note={say('বুকিংয়ের খবর সঙ্গে সঙ্গে পাবেন', 'News of your bookings at once')}
        on={on}
        onChange={setOn}
      />
      <CheckBox checked={on} onChange={setOn}>
        {say('শর্তাবলিতে রাজি', 'I agree with the terms')}
      </CheckBox>
    </Group>
  );
});

/**
 * One `tab` is behind the three rows of tabs, so that their looks can be compared in the same
 * state.
 */
const Switching = observer(function Switching() {
  const [tab, setTab] = useState('all');
  // Made at each render, so that the labels follow the language. The order matters, because the
  // third row takes the first two entries with `slice(0, 2)`: "all" and "pending", the ones with a
  // count.
  const tabs = [
    { value: 'all', label: say('সব', 'All'), count: 24 },
    { value: 'pending', label: say('অপেক্ষমাণ', 'Pending'), count: 3 },
    { value: 'accepted', label: say('কনফার্ম', 'Accepted') },
    { value: 'ongoing', label: say('চলমান', 'Ongoing') },
    { value: 'completed', label: say('শেষ', 'Completed') },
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
            // Waits for the answer, because the message below depends on it.
            const yes = await confirm({
              icon: <Trash2 size={40} strokeWidth={1.5} className="text-danger" />,
              title: say('বুকিং বাতিল করবেন?', 'Cancel this booking?'),
              description: say('একবার বাতিল করলে আর ফেরানো যাবে না।', "This can't be undone."),
              danger: true,
              // Stands in for a request to a server that takes 1.2 seconds.
              run: () => pause(1200),
            });
            // Without a yes, nothing more happens and no message appears.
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
              // Only shows a message, like the other two actions: the menu has nothing to edit,
              // share or delete.
              onClick: () => showMessage('Delete'),
            },
          ]}
        />
      </div>
    </Group>
  );
});

/**
 * `day` fills two fields with opposite limits: the first takes days from today on, the second days
 * up to today. To see the error of the code field, enter 123456.
 */
const Dates = observer(function Dates() {
  const [day, setDay] = useState<Date>();
  const [range, setRange] = useState<DateRange>();
  const [time, setTime] = useState<Date>();
  // Text and not a number, because a code may begin with zeros: "012345" as a number would lose
  // its first digit.
  const [code, setCode] = useState('');
  return (
    <Group title="Dates, times, codes">
      <DateField
        label={say('কোন দিন?', 'Which day?')}
        placeholder={say('তারিখ বেছে নিন', 'Choose a date')}
        value={day}
        onChange={setDay}
        from={clock.today}
      />
      <DateField
        label={say('জন্মদিন', 'Birthday')}
        placeholder={say('তারিখ বেছে নিন', 'Choose a date')}
        value={day}
        onChange={setDay}
        to={clock.today}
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

/**
 * Returns a picture as a data address, so that the samples need no image files. The encoding is
 * necessary because a bare `#` would start the fragment of the address and cut the picture off
 * there: `#00a34c` becomes `%2300a34c`. The drawing is twice as wide as high, which fits the
 * `aspect-2/1` of the carousel. `#fff2` is white at about 13% opacity (hex 22 of ff), so the
 * circles lighten whatever color is given.
 */
const drawing = (color: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 160"><rect width="320" height="160" fill="${color}"/><circle cx="250" cy="60" r="70" fill="#fff2"/><circle cx="60" cy="150" r="90" fill="#fff2"/></svg>`)}`;

/**
 * The colors are also the React keys, so a color may occur only once in each list. The negative
 * margin lets the shelf run 1rem into the group's padding of 1.25rem on both sides. The three
 * small pictures stand side by side to compare an address of a file, no source with an icon in its
 * place, and a drawing.
 */
const Pictures = observer(function Pictures() {
  return (
    <Group title="Pictures, waiting, nothing">
      <Carousel label={say('অফার', 'Offers')} every={4} marks="counter">
        {['#00a34c', '#3c76f1', '#ff9900'].map((color) => (
          <Picture key={color} src={drawing(color)} alt="" className="aspect-2/1 w-full rounded-xl" />
        ))}
      </Carousel>
      <div className="-mx-4">
        <Shelf>
          {['#00a34c', '#3c76f1', '#ff9900', '#e5353f', '#0a7a37'].map((color) => (
            <Picture key={color} src={drawing(color)} alt="" className="aspect-4/3 w-36 rounded-xl" />
          ))}
        </Shelf>
      </div>
      <div className="flex items-center gap-3">
        <Picture src="/missing.jpg" alt="" className="size-16 rounded-xl" />
        <Picture
          src={undefined}
          alt=""
          className="size-16 rounded-full"
          placeholder={<UserRound size={28} />}
        />
        <Picture src={drawing('#e5353f')} alt="" className="size-16 rounded-full" />
      </div>
      <ZoomBox src={drawing('#00a34c')} alt={say('রান্নাঘরের ছবি', 'The kitchen')} className="h-40 rounded-xl" />
      <Skeletons count={2} />
      <EmptyView
        picture={<CalendarX2 size={56} strokeWidth={1.25} />}
        title={say('এখনো কোনো বুকিং নেই', 'No bookings yet')}
        text={say('প্রথম সার্ভিসটি বেছে নিন, বাকিটা আমরা দেখছি।', 'Choose your first service, we do the rest.')}
      >
        <Button>{say('সার্ভিস দেখুন', 'See services')}</Button>
      </EmptyView>
    </Group>
  );
});

const Swiping = observer(function Swiping() {
  // Lower end first, then upper end. The slider reports the two as separate arguments, which
  // `onChange` puts back into one pair.
  const [price, setPrice] = useState<[number, number]>([500, 3000]);
  // State and not a plain list, so that a removed row stays away. `useState` uses the result of
  // `areas()` from the first render only and ignores the later ones.
  const [lines, setLines] = useState(areas().slice(0, 4));
  // Builds a new array, since React redraws only for a new reference. The row at index 0 gets a
  // `share` of 100 and the others 30, so once "Dhanmondi" is gone, "Gulshan" moves up and takes
  // over the 100.
  const remove = (value: string) => setLines(lines.filter((line) => line.value !== value));
  return (
    <Group title="Ranges, rows to swipe">
      <RangeSlider
        label={say('দাম', 'Price')}
        from={0}
        to={5000}
        value={price}
        onChange={(low, high) => setPrice([low, high])}
        show={(taka) => digits(`৳${taka}`)}
      />
      <div className="flex flex-col gap-3">
        {lines.map(({ value, label }, index) => (
          <SwipeRow
            key={value}
            label={say(`সরান: ${label}`, `Remove: ${label}`)}
            share={index === 0 ? 100 : 30}
            onDelete={() => remove(value)}
          >
            <div className="card flex min-h-14 items-center justify-between px-4">
              {label}
              <span className="text-hint text-small">
                {index === 0 ? say('সোয়াইপেই সরবে', 'A swipe removes it') : '←'}
              </span>
            </div>
          </SwipeRow>
        ))}
      </div>
    </Group>
  );
});

/**
 * Holds the state for the controls that report a change and expect the new value back. The samples
 * without state, such as the removable chip, only show a message and stay as they are. The clipped
 * text repeats one sentence nine times to become long enough, and the space at the end of the
 * sentence keeps the copies apart.
 */
const Details = observer(function Details() {
  const [reads, setReads] = useState(false);
  const [stars, setStars] = useState(4);
  const [count, setCount] = useState(1);
  const [chosen, setChosen] = useState(true);
  // Separate from the area in `Choices`, although both choose from `areas()`.
  const [area, setArea] = useState<string>();
  return (
    <Group title="Details">
      <div className="flex flex-wrap items-center gap-3">
        <Rating value={4.3} count={128} />
        <Chip tone="success">{say('শেষ', 'Completed')}</Chip>
        <Chip tone="danger">{say('বাতিল', 'Cancelled')}</Chip>
        <Chip tone="warning">{say('অপেক্ষমাণ', 'Pending')}</Chip>
        <Chip tone="info">{say('চলমান', 'Ongoing')}</Chip>
      </div>
      <div className="flex flex-wrap items-center gap-2">
        <Chip onClick={() => setChosen(!chosen)} chosen={chosen}>
          {say('আজই খালি', 'Free today')}
        </Chip>
        <Chip onRemove={() => showMessage('Removed')}>{say('ধানমন্ডি', 'Dhanmondi')}</Chip>
      </div>
      <ChipChoice label={say('এলাকা', 'Area')} options={areas()} value={area} onChange={setArea} />
      <FewLines lines={2}>
        {areas().map(({ value, label }) => (
          <Chip key={value} onClick={() => showMessage(value)}>
            {label}
          </Chip>
        ))}
      </FewLines>
      <RatingField label={say('কেমন ছিল?', 'How was it?')} value={stars} onChange={setStars} />
      <div className="flex items-center justify-between">
        <Stepper
          label={say('সংখ্যা', 'Quantity')}
          value={count}
          onChange={setCount}
          max={5}
          onRemove={() => showMessage('Removed')}
        />
        <p className="flex items-center gap-1.5">
          {say('সার্ভিস কোথায়?', 'Where?')}
          <Tooltip text={say('আসার আগে ফোন করা হবে', 'You get a call before the visit')} />
        </p>
      </div>
      <div>
        <Expandable title={say('দাম কীভাবে ঠিক হয়?', 'How is the price set?')}>
          {say('কাজ শুরুর আগেই পুরো দাম জানানো হয়।', 'You know the whole price before the work begins.')}
        </Expandable>
        <Expandable sign="plus" title={say('বাতিল করা যায়?', 'Can I cancel?')}>
          {say('কাজ শুরুর আগে যেকোনো সময়।', 'Any time before the work begins.')}
        </Expandable>
      </div>
      <ClippedText open={reads} onToggle={() => setReads(!reads)}>
        {say('রান্নাঘরের তেল চিটচিটে দেয়াল এখন ঝকঝকে। ', 'The greasy kitchen walls shine now. ').repeat(9)}
      </ClippedText>
      <div>
        <p>{say('সময়মতো এসেছেন, কাজও পরিষ্কার।', 'Came on time, and did a clean job.')}</p>
        <div className="flex gap-1 ps-3">
          <Connector turns className="mt-1 h-9" />
          <p className="bg-soft mt-3 rounded-xl px-3 py-2">{say('ধন্যবাদ, আবার ডাকবেন!', 'Thank you!')}</p>
        </div>
      </div>
      <div className="flex gap-2 ps-3">
        <Connector />
        <p className="py-2">{say('রেফারেল বোনাস', 'Referral bonus')}</p>
      </div>
      <Button look="outlined" onClick={() => navigator.to('/list')}>
        {say('হাজার সারির তালিকা', 'A list of 1,000 rows')}
      </Button>
    </Group>
  );
});

/** Sample list that takes half a second to load each page of rows. It fails once, to show the error. */
class SampleList {
  /**
   * `undefined` until the first load ends. MobX watches only the reference here, so each change
   * must assign a new array: a `push` into the old one would redraw nothing.
   */
  @observableRef accessor items: readonly number[] | undefined;
  /**
   * Also works as a lock: while it is true, `more` returns without loading.
   */
  @observable accessor loading = false;
  @observable accessor failed = false;
  /**
   * Number of failures still to come. It isn't observable, because no view reads it.
   */
  private failures = 1;
  /**
   * Rows for each load, 25 unless the address says otherwise: with `?rows=200`, five successful
   * loads fill the list.
   */
  private readonly size = Number(new URLSearchParams(location.search).get('rows') ?? 25);

  get hasMore() {
    // A list that hasn't loaded counts as empty, so there is more to load. The limit is checked
    // between loads and doesn't cut one short: with 300 rows a load, the list goes from 900 to
    // 1,200. `more` doesn't check this itself, so its caller has to.
    return (this.items?.length ?? 0) < 1000;
  }

  /**
   * Adds the next rows at the end, or sets `failed` and leaves the rows as they were. It reports a
   * failure through that field and doesn't throw.
   */
  async more() {
    // The check and the line after it run before the first `await`, so two calls in a row can't
    // both pass. Otherwise one scroll could add two loads of rows. The second caller gets a
    // promise that is done at once, not one that waits for the running load.
    if (this.loading) return;
    this.loading = true;
    this.failed = false;
    await pause(500);
    // Read after the pause and not before, because `addAbove` or `refresh` may have replaced the
    // rows meanwhile. An older copy would undo their change.
    const { items = [] } = this;
    this.loading = false;
    // `&&` leaves the counter alone until there are 100 rows. With 25 a load, the first four loads
    // succeed; the fifth finds 100 rows and 1 failure left, so it fails and the counter drops to
    // 0. The next try finds 0 and succeeds.
    this.failed = items.length >= 100 && this.failures-- > 0;
    // Numbers go on from the length: after 0 to 24 come 25 to 49. With three rows added above, the
    // length is 28 and the next number 28, so the numbers skip a few but don't repeat. They must
    // not, because they are the keys of the rows.
    if (!this.failed)
      this.items = [...items, ...Array.from({ length: this.size }, (_, index) => items.length + index)];
  }

  retry() {
    // Loading again is enough, since a failed load kept the rows and `more` clears `failed` at its
    // start.
    return this.more();
  }

  /** Adds three rows at the top, to test that the visible rows don't move. */
  addAbove() {
    const { items = [] } = this;
    // Counts down from the first number, so the new keys are unique too: 0 gets -3, -2 and -1
    // above it, and a second call adds -6 to -4. An empty list counts from 0.
    const [first = 0] = items;
    this.items = [first - 3, first - 2, first - 1, ...items];
  }

  async refresh() {
    // Goes back to the state before the first load, which differs from an empty list. If a load is
    // running, `more` below returns at once, and that load then finds no rows and starts again
    // from 0.
    this.items = undefined;
    await this.more();
  }
}

/**
 * Derives its sample values from the number, so a row looks the same whenever it is drawn again.
 * Ratings go from 3 to 5 in halves: number 7 gives 7 % 5 = 2, so 3 + 2 / 2 = 4. `Math.abs` is
 * there for the negative numbers from `addAbove`, which would otherwise give ratings below 3 and
 * negative counts.
 */
const ProviderCard = observer(function ProviderCard({ number }: { number: number }) {
  return (
    <article className="card flex h-full gap-4 p-4">
      <Picture src={drawing('#00a34c')} alt="" className="size-18 rounded-lg" />
      <div className="min-w-0">
        <h2 className="truncate font-medium">
          {say('প্রোভাইডার', 'Provider')} {digits(number + 1)}
        </h2>
        <p className="text-hint text-small">
          {say('এসি, ফ্রিজ ও ওয়াশিং মেশিন', 'AC, fridge and washing machine')}
        </p>
        <Rating value={3 + (Math.abs(number) % 5) / 2} count={Math.abs(number)} />
        <Expandable title={say('কখন খোলা?', 'Open when?')} className="text-small">
          {say('প্রতিদিন সকাল ৯টা থেকে রাত ৯টা।', 'Every day from 9 am to 9 pm.')}
        </Expandable>
      </div>
    </article>
  );
});

const ListScreen = observer(function ListScreen() {
  // Passes a function, so that React creates one list when the screen mounts. `new SampleList()`
  // by itself would create another at each render and throw it away.
  const [list] = useState(() => new SampleList());
  // Loads the first rows. `void` drops the promise, because an effect may return nothing but a
  // cleanup function.
  useEffect(() => void list.more(), [list]);
  return (
    <Screen
      title={say('কাছের প্রোভাইডার', 'Providers nearby')}
      subtitle={say('ধানমন্ডি, ঢাকা', 'Dhanmondi, Dhaka')}
      onRefresh={() => list.refresh()}
      actions={
        <MenuButton
          label={say('আরও', 'More')}
          actions={[{ label: say('ওপরে তিনজন নতুন', 'Three new ones above'), onClick: () => list.addAbove() }]}
        />
      }
      footer={<Button wide>{say('সবাইকে জানান', 'Ask them all')}</Button>}
      cards
    >
      <MoreList
        list={list}
        keyOf={(number) => number}
        columns={layout.isPhone ? 1 : 3}
        placeholder={<Skeletons />}
        empty={<EmptyView title={say('কেউ নেই', 'Nobody')} />}
        row={(number) => <ProviderCard number={number} />}
      />
    </Screen>
  );
});

/**
 * Both buttons name what a click leads to, not the present state: in Bengali the first reads
 * "English". The cards flow down one column and then the next, and `break-inside-avoid` keeps a
 * card from being split between two.
 */
const Gallery = observer(function Gallery() {
  return (
    <main className="min-h-full p-4">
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
        <Pictures />
        <Swiping />
        <Details />
      </div>
    </main>
  );
});

// `SampleList` changes its fields after an `await` and outside actions, which MobX would otherwise
// warn about.
configure({ enforceActions: 'never' });
const wish = new URLSearchParams(location.search);
// Bengali unless the address has exactly `language=en`. This comes before the render, so the first
// drawing already has the right language.
texts.use(wish.get('language') === 'en' ? 'en' : 'bn', {});
// Only the presence of `dark` counts, so `?dark` is enough and `?dark=0` means dark as well.
theme.use('shell', wish.has('dark'));
// Has to come before `openStack`, which opens these paths. The pages are wrapped in a promise of
// `{ default }`, the shape that a dynamic `import()` gives, although both components are already
// here.
navigator.enter({
  pages: [
    page('/', {}, () => Promise.resolve({ default: Gallery })),
    page('/list', {}, () => Promise.resolve({ default: ListScreen })),
  ],
  notFound: Gallery,
});
// With `?list`, the gallery lies below the list, so that going back from the list leads there.
navigator.openStack(wish.has('list') ? ['/', '/list'] : ['/']);
const root = document.querySelector('#app');
// `querySelector` gives `null` if the document has no `#app`, and then nothing is drawn.
if (root)
  createRoot(root).render(
    <>
      <Stage />
      <Messages />
    </>,
  );

// A small drawing of the phone's own settings, with the place to touch marked.
import type { ReactNode } from 'react';
import type { SmsMockup } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';

/**
 * The state is part of the name because the drawing is fixed: nothing in it can be switched. Each
 * name needs its picture in drawnControls, which the compiler checks.
 */
type Control = 'chevron' | 'radioOn' | 'radioOff' | 'toggleOn' | 'toggleOff';

/**
 * One row of a drawn settings page. A row with a tap text is framed and labelled, and the others
 * are background.
 */
interface SettingsLine {
  readonly title: TextTriple;
  /**
   * Shows the state to be reached, not the one found: the row for Allow is drawn as already
   * chosen, and Autostart for the app as already on.
   */
  readonly control: Control;
  /** Says what to do here; the line is the one that is meant. */
  readonly tap?: TextTriple;
  /**
   * Colours the title as a warning, used for the choice that would refuse the permission.
   */
  readonly isDanger?: boolean;
}

/**
 * Describes a page as data, so a new drawing needs an entry in screens and no markup of its own.
 */
interface DrawnScreen {
  readonly title: TextTriple;
  readonly caption?: TextTriple;
  /** The page begins with the app itself. */
  readonly hasApp?: boolean;
  /** The menu at the top is open. */
  readonly hasMenu?: boolean;
  /**
   * Drawn from top to bottom. At most one row of a page carries a tap, so that the eye is led to a
   * single place.
   */
  readonly lines: readonly SettingsLine[];
}

/**
 * Used both for a row of the app info page and for the entry in the open menu.
 */
const tapHere: TextTriple = ['بزن', 'Tap', 'اضغط'];
const tapThis: TextTriple = ['این را بزن', 'Tap this', 'اضغط هذا'];
const permissions: TextTriple = ['مجوزها', 'Permissions', 'الأذونات'];
const notifications: SettingsLine = { title: ['اعلان‌ها', 'Notifications', 'الإشعارات'], control: 'chevron' };
const battery: TextTriple = ['باتری', 'Battery', 'البطارية'];
const appInfo: TextTriple = ['اطلاعات برنامه', 'App info', 'معلومات التطبيق'];
/**
 * Stands in for the neighbours in the autostart list, so that the app is seen as one among
 * several. It appears twice there, which is why rows are keyed by their place and not by their
 * title.
 */
const otherApp: SettingsLine = { title: ['برنامه دیگر', 'Another app', 'تطبيق آخر'], control: 'toggleOff' };

/**
 * The Record over SmsMockup makes the compiler demand a drawing for every screen that a guide step
 * can name. The 'restricted' page has no marked row, because its place to tap lies in the open
 * menu.
 */
const screens: Readonly<Record<SmsMockup, DrawnScreen>> = {
  appInfoPerm: {
    title: appInfo,
    hasApp: true,
    lines: [
      { title: permissions, control: 'chevron', tap: tapHere },
      notifications,
      { title: battery, control: 'chevron' },
    ],
  },
  restricted: {
    title: appInfo,
    hasApp: true,
    hasMenu: true,
    lines: [{ title: permissions, control: 'chevron' }, notifications],
  },
  sms: {
    title: ['مجوز پیامک', 'SMS permission', 'إذن الرسائل'],
    caption: ['دسترسی پیامک برای این برنامه', 'SMS access for this app', 'وصول هذا التطبيق إلى الرسائل'],
    lines: [
      { title: ['اجازه دادن', 'Allow', 'السماح'], control: 'radioOn', tap: tapThis },
      { title: ['اجازه ندادن', 'Don’t allow', 'عدم السماح'], control: 'radioOff', isDanger: true },
    ],
  },
  autostart: {
    title: ['شروع خودکار', 'Autostart', 'التشغيل التلقائي'],
    caption: ['اجازه‌ی اجرا در پس‌زمینه', 'Allow running in the background', 'السماح بالعمل في الخلفية'],
    lines: [
      { title: ['وارنو', 'Varnu', 'وارنو'], control: 'toggleOn', tap: ['روشن کن', 'Turn on', 'فعّل'] },
      otherApp,
      otherApp,
    ],
  },
  battery: {
    title: battery,
    lines: [
      { title: ['بدون محدودیت', 'No restrictions', 'بلا قيود'], control: 'radioOn', tap: tapThis },
      { title: ['بهینه', 'Optimised', 'محسَّن'], control: 'radioOff' },
      { title: ['محدود', 'Restricted', 'مقيَّد'], control: 'radioOff' },
    ],
  },
};

/** Said by the step beside it, so nobody hears it twice. */
export function PhoneScreenDrawing({ screen }: { screen: SmsMockup }) {
  const t = useTexts();
  // The optional parts are undefined where a page does not set them, and the conditions below then
  // draw nothing.
  const { title, caption, hasApp, hasMenu, lines } = screens[screen];
  // Hidden from assistive technology as a whole, so nothing inside may carry information that the
  // step's text lacks.
  return (
    <div
      aria-hidden="true"
      className="mx-auto w-218 max-w-full rounded-[1.875rem] bg-[#1b2621] p-9 shadow-[0_16px_34px_rgb(0_0_0/28%)]"
    >
      <div className="relative min-h-208 overflow-clip rounded-[1.375rem] bg-surface pb-12 text-label-medium">
        <p className="flex items-center justify-between px-12 pt-8 text-label-small text-text-muted">
          {t('۱۰:۵۸', '10:58', '10:58')}
          <span>•••</span>
        </p>
        <p className="flex items-center gap-6 border-b border-divider px-10 py-8 font-bold">
          <Icon name="arrow_back" size={14} />
          <span className="grow">{t(...title)}</span>
          {hasApp && <Icon name="more_vert" size={14} />}
        </p>
        {caption && <p className="px-10 pt-8 text-center text-label-small text-text-muted">{t(...caption)}</p>}
        {hasApp && <AppFace name={t('وارنو', 'Varnu', 'وارنو')} />}
        <div className="flex flex-col gap-4 px-8 pt-10">
          {lines.map((line, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a line is its place
            <Line key={index} line={line} />
          ))}
        </div>
        {hasMenu && <OpenMenu />}
      </div>
    </div>
  );
}

/**
 * Writes the name twice on purpose, once in the square that stands for the app's icon and once
 * beneath it as the title.
 */
const AppFace = ({ name }: { name: string }) => (
  <div className="flex flex-col items-center gap-4 pt-10 font-bold">
    <span className="grid size-40 place-items-center rounded-12 bg-brand text-label-small text-on-primary">{name}</span>
    {name}
  </div>
);

/**
 * Turns the tap text into the label that Marked expects. Without a tap the label is undefined, and
 * Marked then draws neither frame nor corner tag.
 */
function Line({ line: { title, control, tap, isDanger } }: { line: SettingsLine }) {
  const t = useTexts();
  // Danger is tested first, so a dangerous row keeps its colour even if it were marked. After that
  // marked rows get full ink and the remaining ones are muted.
  const ink = isDanger ? 'text-danger' : tap ? 'text-text' : 'text-text-muted';
  return (
    <Marked label={tap && t(...tap)}>
      <span className={`whole-words ${ink}`}>{t(...title)}</span>
      {drawnControls[control]}
    </Marked>
  );
}

/** The place that is meant stands in a frame, with what to do at its corner. */
const Marked = ({ label, children }: { label: string | undefined; children: ReactNode }) => (
  <div
    className={`relative flex min-h-32 items-center gap-6 rounded-12 px-8 py-6 ${label ? 'border-2 border-warning bg-warning-soft' : ''}`}
  >
    {children}
    {label && (
      <span className="absolute -end-4 -top-8 rounded-full bg-warning px-8 py-1 text-[0.5625rem] font-bold text-[#241a02] shadow-raised">
        {label}
      </span>
    )}
  </div>
);

/**
 * Shared outline of both radio buttons. The border colour is left to each use, and the chosen one
 * also gets a dot inside.
 */
const ring = 'grid size-16 shrink-0 place-items-center rounded-full border-2';
/**
 * The sizes of track and knob belong together: a knob of 14 with a padding of 2 above and below
 * fills the height of 18. Change one and the others have to follow.
 */
const track = 'flex h-18 w-30 shrink-0 items-center rounded-full p-2';
/**
 * Sits at the start of the track by default. The switched-on control moves it to the end with
 * justify-end, which also follows the writing direction.
 */
const knob = <span className="size-14 rounded-full bg-white" />;

/**
 * Built once when the module loads and reused by every row. That is possible because these
 * elements depend on neither language nor props.
 */
const drawnControls: Readonly<Record<Control, ReactNode>> = {
  chevron: <Icon className="text-icon-muted" name="chevron_right" size={14} />,
  radioOn: (
    <span className={`${ring} border-primary`}>
      <span className="size-8 rounded-full bg-primary" />
    </span>
  ),
  radioOff: <span className={`${ring} border-field-line`} />,
  toggleOn: <span className={`${track} justify-end bg-primary`}>{knob}</span>,
  toggleOff: <span className={`${track} bg-field-line`}>{knob}</span>,
};

/**
 * Lies over the whole page and dims it, relying on the relative container around it for its
 * extent. The marked entry stays in English and left to right in every language, matching the
 * words that the Xiaomi step quotes.
 */
function OpenMenu() {
  const t = useTexts();
  return (
    <div className="absolute inset-0 bg-black/28">
      <div className="ms-auto me-8 mt-32 flex w-168 max-w-full flex-col gap-6 rounded-12 border border-divider bg-surface p-8 shadow-message">
        <span className="px-8 text-text-secondary">{t('حذف نصب', 'Uninstall', 'إلغاء التثبيت')}</span>
        <Marked label={t(...tapHere)}>
          <b dir="ltr">Allow restricted settings</b>
        </Marked>
      </div>
    </div>
  );
}

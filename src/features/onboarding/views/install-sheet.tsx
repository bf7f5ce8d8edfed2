// Why and how to have the app among those of the phone.
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { dismissInvitation, isOnIphone } from '../store/installing.ts';

/**
 * Opens a sheet that gives the reasons for installing the app and the steps to do it from the
 * browser menu. The contents are fixed lists of icon and text, drawn by one shared list component,
 * and the platform decides which steps are shown. Within this code only the “Got it” button
 * dismisses the invitation; closing the sheet in another way does not reach that call.
 */
export const openInstallSheet = () => showAppSheet<void>(() => <InstallSheet />);

/**
 * The triple holds Persian, English and Arabic in that order, because it is spread straight into
 * the translating function.
 */
type Point = readonly [IconName, TextTriple];

/**
 * Texts stay as triples here because the language is known only inside a component. The icon
 * serves as the React key, so it may occur only once within a list.
 */
const benefits: readonly Point[] = [
  [
    'bolt',
    [
      'باز شدن با یک لمس، بدون رفتن به مرورگر',
      'Opens with one tap; no browser needed',
      'يفتح بلمسة واحدة دون الحاجة إلى المتصفح',
    ],
  ],
  [
    'fullscreen',
    ['نمای تمام‌صفحه، بدون نوار آدرس', 'Full-screen view, no address bar', 'عرض بملء الشاشة بدون شريط العنوان'],
  ],
  ['wifi_off', ['کار کردن حتی با اینترنت ضعیف', 'Keeps working on a weak connection', 'يعمل حتى مع اتصال ضعيف']],
  [
    'sd_storage',
    ['تقریباً بدون اشغال فضای گوشی', 'Takes almost no space on your device', 'لا يشغل مساحة تُذكر على جهازك'],
  ],
];

/**
 * Points keeps the order of the array, and here it matters: “Add to Home Screen” is found in the
 * menu that the share button opens.
 */
const iphoneSteps: readonly Point[] = [
  ['ios_share', ['دکمه‌ی اشتراک‌گذاری مرورگر را بزن', 'Tap the browser’s share button', 'اضغط زر المشاركة في المتصفح']],
  [
    'install_desktop',
    ['گزینه‌ی Add to Home Screen را انتخاب کن', 'Choose “Add to Home Screen”', 'اختر «إضافة إلى الشاشة الرئيسية»'],
  ],
];

/**
 * Used wherever isOnIphone is false. It shares an icon with the iPhone list, which does not clash
 * as only one of the two is drawn.
 */
const steps: readonly Point[] = [
  [
    'more_vert',
    ['منوی مرورگر (سه‌نقطه) را باز کن', 'Open the browser menu (three dots)', 'افتح قائمة المتصفح (ثلاث نقاط)'],
  ],
  ['install_desktop', ['گزینه‌ی نصب برنامه را انتخاب کن', 'Choose the install app option', 'اختر خيار تثبيت التطبيق']],
];

function InstallSheet() {
  const t = useTexts();
  const close = useCloseSheet();
  // The button's whole answer: a haptic tick, the invitation dismissed, the sheet closed. Another
  // button that should count as understood has to go through here, not through close alone.
  const understood = () => {
    tick();
    dismissInvitation();
    close();
  };
  // The benefits are the same on every phone; only the second list depends on the platform.
  return (
    <AppSheetFrame
      footer={<AppButton fullWidth label={t('متوجه شدم', 'Got it', 'فهمت')} onPress={understood} />}
      title={t('نصب برنامه', 'Install app', 'تثبيت التطبيق')}
    >
      <div className="flex flex-col gap-16">
        <p className="flex items-center gap-12 font-bold">
          <span className="grid size-44 shrink-0 place-items-center rounded-12 bg-brand text-on-primary">
            <Icon name="install_mobile" size={22} />
          </span>
          {t('وارنو را روی صفحه‌ی اصلی داشته باش', 'Add Varnu to your home screen', 'أضف وارنو إلى الشاشة الرئيسية')}
        </p>
        <Points color="text-success" points={benefits} />
        <section className="flex flex-col gap-12 rounded-16 bg-surface-muted p-14">
          <h3 className="font-bold">
            {t('نصب از منوی مرورگر', 'Install from the browser menu', 'التثبيت من قائمة المتصفح')}
          </h3>
          <Points color="text-primary" points={isOnIphone ? iphoneSteps : steps} />
        </section>
      </div>
    </AppSheetFrame>
  );
}

/**
 * Translates at render time, so the same constant lists follow the chosen language. The color is a
 * complete class name such as text-success, not a bare colour value.
 */
function Points({ points, color }: { points: readonly Point[]; color: string }) {
  const t = useTexts();
  return (
    <ul className="flex flex-col gap-10">
      {points.map(([icon, text]) => (
        <li className="flex items-center gap-10 text-body" key={icon}>
          <Icon className={`shrink-0 ${color}`} name={icon} size={20} />
          {t(...text)}
        </li>
      ))}
    </ul>
  );
}

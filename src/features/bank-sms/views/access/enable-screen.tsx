// Helps where the phone does not simply ask: why messages are read, and the way through the menus of this phone.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { goBack, popRoute, pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showPermissionReasons } from '#core/ui/messages/device-permission.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { PageFooter } from '#core/ui/pages/page-footer.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { smsAccessProvider } from '../../store/access.ts';
import { readingExplanation } from './explanation.ts';
import { brandOfMaker, type GuideStep, guideOf, type PhoneBrand, phoneGuides } from './phone-guides.ts';
import { PhoneScreenDrawing } from './phone-screen-drawing.tsx';
import { usePermissionRequest } from './use-permission-request.ts';

/**
 * Explains why messages are read, offers to request the permission, and shows the way through the
 * phone's menus for one brand. The request state lives in the screen and the chosen brand in
 * Guide, so switching brands leaves a running request alone. Guide looks up the steps of the brand
 * and hands each to Step, which draws its text, an optional note and a picture of the phone's
 * screen. Pasting a message is the way on without the permission. Object.keys returns plain
 * strings, hence the cast.
 */
const brands = Object.keys(phoneGuides) as readonly PhoneBrand[];

/**
 * The main button takes its label, icon and busy state from usePermissionRequest, so what it
 * offers is decided there and not on this page. The explanation is the same one that is shown
 * before the phone asks.
 */
export function EnableReadingScreen() {
  const t = useTexts();
  // The callback is what the permission step passes as onGranted, so a granted permission closes
  // this page.
  const { busy, request, label, icon } = usePermissionRequest(() => goBack());
  const paste = () => {
    // This page goes first, so that the paste page takes its place. Going back from there then
    // does not lead to this one again.
    popRoute();
    void pushRoute('/app/sms-paste-import');
  };
  return (
    <div className="flex min-h-full flex-col px-16">
      <PageTopBar title={t('فعال‌سازی خواندن پیامک', 'Enable SMS reading', 'تفعيل قراءة الرسائل')} />
      <div className="flex grow flex-col gap-16 pb-24">
        <div className="flex items-center gap-14">
          <span className="grid size-56 shrink-0 place-items-center rounded-16 bg-primary-soft text-primary">
            <Icon name="sms" size={28} />
          </span>
          <p className="whole-words text-body-large">
            {t(
              'برای ساختِ خودکارِ تراکنش از پیامک‌های بانکی، وارنو به اجازه‌ی خواندن پیامک نیاز دارد.',
              'To create transactions automatically from bank messages, Varnu needs permission to read SMS.',
              'لإنشاء المعاملات تلقائيًا من رسائل البنك، يحتاج وارنو إلى إذن قراءة الرسائل.',
            )}
          </p>
        </div>
        <AppCard variant="success">
          <p className="flex gap-10 text-caption">
            <Icon className="text-success" name="lock" size={18} />
            {t(
              'متنِ پیامک‌ها فقط روی همین گوشی پردازش می‌شود، به هیچ سروری فرستاده نمی‌شود، و اپ هرگز پیامکی ارسال نمی‌کند.',
              'Message text is processed only on this phone, is never sent to any server, and the app never sends any SMS.',
              'يُعالَج نص الرسائل على هذا الهاتف فقط، ولا يُرسل إلى أي خادم، ولا يرسل التطبيق أي رسالة أبدًا.',
            )}
          </p>
        </AppCard>
        <div>
          <AppButton
            icon="help_outline"
            label={t('چرا این دسترسی را می‌خواهیم؟', 'Why do we need this?', 'لماذا نحتاج هذا الإذن؟')}
            onPress={() => void showPermissionReasons(readingExplanation(t))}
            size="sm"
            variant="link"
          />
        </div>
        <Guide />
      </div>
      <PageFooter>
        <AppButton fullWidth glow icon={icon} label={label} loading={busy} onPress={request} />
        <AppButton
          fullWidth
          icon="content_paste"
          label={t('به‌جایش، متنِ پیامک را بچسبان', 'Paste the SMS text instead', 'الصق نص الرسالة بدلًا من ذلك')}
          onPress={paste}
          variant="ghost"
        />
      </PageFooter>
    </div>
  );
}

/**
 * The segments follow the order of the keys in phoneGuides. The key 'android' stands for other
 * phones, and is therefore labelled so instead of with the title of its guide.
 */
function Guide() {
  const t = useTexts();
  const { maker } = useAtomValue(smsAccessProvider);
  // Undefined until the person picks a brand; until then the guide follows the maker that the
  // phone reports. A pick wins over the maker from then on, and is forgotten when the page closes.
  const [chosen, setChosen] = useState<PhoneBrand>();
  const brand = chosen ?? brandOfMaker(maker);
  // Title and tip are triples in the order Persian, English, Arabic, so they can be spread into t
  // or read by index as in the heading below. Not each brand has a tip.
  const { title, steps, tip } = guideOf(brand);
  return (
    <>
      <p className="text-body font-semibold">
        {t(
          'برندِ گوشی‌ات (اگر مراحل فرق دارد، عوض کن):',
          'Your phone brand (switch it if the steps differ):',
          'علامة هاتفك (غيّرها إن اختلفت الخطوات):',
        )}
      </p>
      <SegmentedFilter
        expand={false}
        onChanged={setChosen}
        segments={brands.map((key) => ({
          key,
          label: key === 'android' ? t('سایر', 'Other', 'أخرى') : t(...guideOf(key).title),
        }))}
        selectedKey={brand}
      />
      {tip && (
        <AppCard variant="warning">
          <p className="flex gap-10 text-caption">
            <Icon className="text-warning" name="lightbulb_outline" size={18} />
            {t(...tip)}
          </p>
        </AppCard>
      )}
      <PartHeading level={2}>
        {t(`روی گوشیِ شما (${title[0]}):`, `On your phone (${title[1]}):`, `على هاتفك (${title[2]}):`)}
      </PartHeading>
      <ol className="flex flex-col gap-20">
        {steps.map((step, index) => (
          <Step key={step.text[1]} number={index + 1} step={step} />
        ))}
      </ol>
    </>
  );
}

/**
 * Numbers come from the caller and start at 1. The list uses the English text as its key, so two
 * steps of one brand must not share the same English words.
 */
function Step({ step: { text, note, screen }, number }: { step: GuideStep; number: number }) {
  const t = useTexts();
  return (
    <li className="flex flex-col gap-14">
      <div className="flex gap-10 text-body">
        <span className="grid size-24 shrink-0 place-items-center rounded-full bg-primary/12 text-label-medium font-bold text-primary">
          {t(`${number}`, `${number}`, `${number}`)}
        </span>
        <div className="whole-words">
          <p>{t(...text)}</p>
          {note && <p className="pt-4 text-caption text-text-muted">{t(...note)}</p>}
        </div>
      </div>
      <PhoneScreenDrawing screen={screen} />
    </li>
  );
}

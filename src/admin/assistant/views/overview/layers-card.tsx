// How much people may ask, and which layers answer.
import { useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { type Switches, setSwitch } from '../../store/overview.ts';
import { useMayTeach } from '../use-may-teach.ts';

/**
 * Limits just the stepper. A higher quota that is already stored is still shown as it is.
 */
const highestQuota = 5000;

/**
 * Ties the two names of one switch together: name reads its state from Switches, key is what
 * setSwitch writes. A wrong pair would show one switch and change another, and the compiler checks
 * only name.
 */
interface Layer {
  readonly name: keyof Switches;
  readonly key: string;
  readonly title: TextTriple;
}

/**
 * Shown in this order. A new entry needs no other change here, unless it depends on something else
 * being set up, as blindFallbackEnabled does.
 */
const layers: readonly Layer[] = [
  {
    name: 'layerCuratedEnabled',
    key: 'assistant.layer.curated',
    title: ['لایه ۱؛ دانش گردآوری‌شده', 'Layer 1; curated knowledge', 'الطبقة ١؛ المعرفة المنسّقة'],
  },
  {
    name: 'layerIntentEnabled',
    key: 'assistant.layer.intent',
    title: ['لایه ۲؛ مسیریاب نیت', 'Layer 2; intent router', 'الطبقة ٢؛ موجّه النيّة'],
  },
  {
    name: 'layerToolFirstEnabled',
    key: 'assistant.layer.toolFirst',
    title: ['لایه ۳؛ ابزار اول', 'Layer 3; tool first', 'الطبقة ٣؛ الأداة أولًا'],
  },
  {
    name: 'degradedAnswerEnabled',
    key: 'assistant.degraded.answer',
    title: [
      'جواب تنزل‌یافته وقتی مدل قطع است',
      'Degraded answer when the model is down',
      'الإجابة المتدنّية عند تعطّل النموذج',
    ],
  },
  {
    name: 'blindFallbackEnabled',
    key: 'assistant.llm.blindFallback',
    title: [
      'سؤال کاملاً نامفهوم را مدل جواب دهد',
      'Let the model answer fully unmatched questions',
      'دع النموذج يجيب عن الأسئلة غير المفهومة تمامًا',
    ],
  },
];

/**
 * The quota is edited first and saved by a button, whereas a layer is saved as soon as it is
 * switched. Both go through set.
 */
export function LayersCard({ switches }: { switches: Switches }) {
  const t = useTexts();
  const language = useLanguage();
  const mayTeach = useMayTeach();
  // Undefined as long as nobody has touched the stepper; the saved quota is shown then, and
  // follows the switches when they change.
  const [wanted, setWanted] = useState<number>();
  // Holds the key being saved, not just a flag. Every layer row is busy while any save runs, but
  // the quota button spins only for its own.
  const [saving, setSaving] = useState<string>();
  // Needs ?? and not ||, as 0 is a real choice: with a saved 50 and a wanted 0 the quota is 0, the
  // text says 'Unlimited' and the save button appears. With || it would jump back to 50.
  const quota = wanted ?? switches.dailyQuota;
  const set = async (key: string, value: boolean | number) => {
    setSaving(key);
    const answer = await setSwitch(key, value);
    // A saved quota drops the draft, so the value from switches counts again. Saving a layer
    // leaves a draft alone, and so does an error, which lets the user press save again without
    // setting the number anew.
    if (answer.ok) setWanted((held) => (key === quotaKey ? undefined : held));
    else showErrorToast(answer.error);
    setSaving(undefined);
  };
  const hasService = switches.blindFallbackConfigured;
  // Only the blind fallback has a note. For the other names it returns undefined, and their rows
  // get no subtitle.
  const noteOf = (name: keyof Switches) => {
    if (name !== 'blindFallbackEnabled') return;
    return hasService
      ? t(
          'فقط وقتی هیچ گزینه‌ای از خود جمله درنیامده؛ به‌جای «منظورت این بود؟» با گزینه‌های ثابت.',
          'Only when no option came from the sentence itself, instead of a “Did you mean?” with fixed options.',
          'فقط عندما لا يأتي أي خيار من الجملة نفسها، بدلًا من «هل تقصد؟» بخيارات ثابتة.',
        )
      : t('هنوز سرویس مدلی تنظیم نشده است.', 'No service of models is set up yet.', 'لم تُضبط خدمة نماذج بعد.');
  };
  // 0 is falsy and so reads as no limit, matching the subtitle. The digits are put into the user's
  // script later, over the finished text.
  const quotaText = quota
    ? t(`${quota} نوبت در روز`, `${quota} turns/day`, `${quota} دورة/يوم`)
    : t('بدون سقف', 'Unlimited', 'بلا حد');
  return (
    <TitledCard
      subtitle={t(
        'بیشینه‌ی نوبت‌های دستیار برای هر کاربر در هر روز؛ صفر یعنی بدون سقف.',
        'Max assistant turns per user per day; 0 means unlimited.',
        'أقصى عدد من دورات المساعد لكل مستخدم في اليوم؛ صفر يعني بلا حد.',
      )}
      title={t('سقف روزانه‌ی هر کاربر', 'Daily quota per user', 'السقف اليومي لكل مستخدم')}
    >
      <div className="flex flex-col gap-10">
        {mayTeach && (
          <NumberStepper
            label={t('نوبت در روز', 'Turns a day', 'دورة في اليوم')}
            max={highestQuota}
            onChanged={setWanted}
            value={quota}
          />
        )}
        <p className={mayTeach ? 'text-caption text-text-muted' : 'text-title font-bold'}>
          {localizedDigits(quotaText, language)}
        </p>
        {quota !== switches.dailyQuota && (
          <AppButton
            label={t('ذخیره‌ی سقف', 'Save quota', 'حفظ السقف')}
            loading={saving === quotaKey}
            onPress={() => void set(quotaKey, quota)}
          />
        )}
        <PartHeading>{t('لایه‌های پاسخ', 'Answer layers', 'طبقات الإجابة')}</PartHeading>
        {layers.map(({ name, key, title }) => {
          // The blind fallback can be switched only when a service of models is configured; its
          // note gives the reason otherwise. A row that isn't open gets no handler but still shows
          // its state.
          const isOpen = mayTeach && (name !== 'blindFallbackEnabled' || hasService);
          return (
            <SwitchRow
              busy={saving !== undefined}
              key={key}
              {...(isOpen && { onChanged: (value: boolean) => void set(key, value) })}
              subtitle={noteOf(name)}
              title={t(...title)}
              value={switches[name] === true}
            />
          );
        })}
      </div>
    </TitledCard>
  );
}
/**
 * Declared below the component that uses it, which works because it is read only at render or on a
 * press, after the module has been evaluated.
 */
const quotaKey = 'assistant.dailyQuota';

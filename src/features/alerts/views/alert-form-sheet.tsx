// The form of an alert: what to watch, when to tell, how often; and the whole as one sentence.
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { isPast, isRelative } from '#core/model/alerts/condition.ts';
import { alertSourceKeys, alertSourceOf, thresholdUnitOf } from '#core/model/alerts/sources.ts';
import { alertValueText, awaitedText } from '#core/model/alerts/wording.ts';
import { newId } from '#core/model/ids.ts';
import type { TextTriple } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import { currencyFormatterProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { AmountField } from '#core/ui/fields/amount-field.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import {
  type AlertForm,
  formOf,
  hasThreshold,
  isWatching,
  thresholdOf,
  withCondition,
  withSource,
} from '../logic/alert-form.ts';
import { moneyScale, saveAlert } from '../store/changes.ts';
import { presentValueOf } from '../store/present-value.ts';
import { referenceOfProvider } from '../store/references.tsx';
import { plainAlertWriterProvider } from '../store/wording.ts';
import type { AlertFormOptions } from './open.tsx';
import { questionOf, ReferenceField } from './reference-field.tsx';
import { SourceTile } from './source-tile.tsx';
import { newAlertText } from './texts.ts';

/**
 * Goes through two stages in one component. Without a source it shows the choice of sources;
 * picking one puts it into the form, and the next render shows the full form. The form state is
 * held here, above both stages, so it outlives the change from one to the other. An existing alert
 * takes precedence over a draft as the starting content, and it also sets the title and is handed
 * to saveAlert.
 */
export function AlertFormSheet({ alert, draft = {} }: AlertFormOptions) {
  const t = useTexts();
  // Made once and kept in state, so a new alert has the same id over all renders and a second try
  // at saving hands over the same id. Calling newId in the render itself would give another id
  // each time.
  const [id] = useState(() => alert?.id ?? newId());
  const [form, setForm] = useFormState(() => formOf(alert ?? draft, moneyScale()));
  const { source } = form;
  const title = alert ? t('ویرایش هشدار', 'Edit alert', 'تعديل التنبيه') : newAlertText(t);
  // This return has to stay below the hooks, since the source changes while the sheet is open. The
  // parts rendered further down assert that the source is set, and this check is what allows them
  // to.
  if (!source) {
    return (
      <AppSheetFrame title={title}>
        <SourceChoice onChosen={(key) => setForm(withSource(form, key))} />
      </AppSheetFrame>
    );
  }
  // At most one entry of missing is a text: the question of the source while nothing is being
  // watched, and after that the threshold's label while none is entered. The terms stay hidden
  // during the first step, so asking for a threshold then would point to a field that isn't there.
  // Changing the source is offered just for a new alert whose draft did not already name one.
  return (
    <FormSheet
      missing={[
        !isWatching(form) && questionOf(t, source),
        isWatching(form) && !hasThreshold(form) && thresholdLabel(t, form),
      ]}
      onSaved={() => tick('medium')}
      save={() => saveAlert(form, id, alert)}
      title={title}
    >
      <ChosenSource
        onChange={alert || draft.manba ? undefined : () => setForm(withSource(form, null))}
        source={source}
      />
      <ReferenceField
        onChanged={(referenceId) => setForm({ ...form, referenceId })}
        source={source}
        value={form.referenceId}
      />
      {isWatching(form) && <Terms form={form} onChanged={setForm} />}
    </FormSheet>
  );
}

/**
 * Keeps no choice of its own: the pressed key goes straight to the parent, which then replaces
 * this list by the form. The order of the cards is the order of alertSourceKeys.
 */
function SourceChoice({ onChosen }: { onChosen: (source: string) => void }) {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-10">
      <PartHeading>{t('چه چیزی را زیر نظر بگیریم؟', 'What should we watch?', 'ماذا نراقب؟')}</PartHeading>
      {alertSourceKeys.map((key) => {
        const { label, description } = alertSourceOf(key);
        return (
          <AppCard key={key} onPress={() => onChosen(key)} padding="capped-growth p-12" raised={false}>
            <div className="flex items-center gap-12">
              <SourceTile source={key} />
              <span className="whole-words">
                <span className="block text-body font-bold">{t(...label)}</span>
                <span className="line-clamp-4 text-caption text-text-muted">{t(...description)}</span>
              </span>
              <Icon className="text-text-faint" name="chevron_right" size={20} />
            </div>
          </AppCard>
        );
      })}
    </div>
  );
}

/** @param onChange left out where the alert was opened for this very number */
function ChosenSource({ source, onChange }: { source: string; onChange: (() => void) | undefined }) {
  const t = useTexts();
  return (
    <div className="flex items-center gap-12">
      <SourceTile source={source} />
      <span className="whole-words text-body-large font-bold">{t(...alertSourceOf(source).label)}</span>
      {onChange && <AppButton label={t('تغییر', 'Change', 'تغيير')} onPress={onChange} size="xs" variant="tertiary" />}
    </div>
  );
}

/**
 * The keys are what the form holds as its condition and what is passed on as shart, so they are
 * data and not just names for the segments; isDownward compares against two of them. The labels
 * are in the order Persian, English, Arabic, as t takes them.
 */
const conditions: readonly { key: string; label: TextTriple }[] = [
  { key: 'bishtar', label: ['رسید به', 'reaches', 'يصل إلى'] },
  { key: 'kamtar', label: ['افتاد زیر', 'drops below', 'ينخفض دون'] },
  { key: 'roshd', label: ['رشد کرد', 'rises by', 'يرتفع بنسبة'] },
  { key: 'oft', label: ['افت کرد', 'falls by', 'ينخفض بنسبة'] },
];
/**
 * Serves the colour of the segments alone: 'kamtar' and 'oft' are shown in the danger colour, the
 * other two in the success colour. A new downward condition has to be added here too, or it will
 * look like a rise.
 */
const isDownward = (condition: string) => condition === 'kamtar' || condition === 'oft';

/**
 * The key goes into the form as its frequency. ThresholdField compares it with 'roozane' by
 * literal text, so a renamed key must be changed there as well. The detail of the selected entry
 * is shown below the segments.
 */
const frequencies: readonly { key: string; label: TextTriple; detail: TextTriple }[] = [
  {
    key: 'yek_bar',
    label: ['فقط یک بار', 'Once only', 'مرة واحدة فقط'],
    detail: ['بعد از هشدار خودش خاموش می‌شود', 'Switches itself off after alerting', 'يتوقف تلقائيًا بعد التنبيه'],
  },
  {
    key: 'har_bar',
    label: ['هر بار', 'Every time', 'كل مرة'],
    detail: ['هر بار که دوباره برقرار شد', 'Each time the condition is met again', 'كلما تحقق الشرط من جديد'],
  },
  {
    key: 'roozane',
    label: ['روزانه', 'Daily', 'يوميًا'],
    detail: [
      'روزی یک بار، تا وقتی برقرار است',
      'Once a day while the condition holds',
      'مرة في اليوم ما دام الشرط قائمًا',
    ],
  },
];

/**
 * Here onChanged expects the whole next form, not just the changed part. Handlers therefore spread
 * the present form or go through withCondition; passing a lone field would lose the others.
 */
interface TermsProps {
  form: AlertForm;
  onChanged: (form: AlertForm) => void;
}

/** When to tell, how often, and under which name. */
function Terms({ form, onChanged }: TermsProps) {
  const t = useTexts();
  const { condition, frequency, title } = form;
  // Undefined when the form holds a frequency that is not in the list; the explaining line is then
  // left out.
  const chosen = frequencies.find(({ key }) => key === frequency);
  return (
    <>
      <PresentValueLine form={form} />
      <Question title={t('کِی خبرت کنیم؟', 'When should we tell you?', 'متى نخبرك؟')}>
        <SegmentedFilter
          onChanged={(key) => onChanged(withCondition(form, key))}
          segments={conditions.map(({ key, label }) => ({
            key,
            label: t(...label),
            color: isDownward(key) ? colorOf('danger') : colorOf('success'),
          }))}
          selectedKey={condition}
        />
      </Question>
      <ThresholdField form={form} onChanged={onChanged} />
      <Question title={t('هر چند وقت خبرت کنیم؟', 'How often should we tell you?', 'كم مرة نخبرك؟')}>
        <SegmentedFilter
          onChanged={(key) => onChanged({ ...form, frequency: key })}
          segments={frequencies.map(({ key, label }) => ({ key, label: t(...label) }))}
          selectedKey={frequency}
        />
        {chosen && <p className="text-caption text-text-muted">{t(...chosen.detail)}</p>}
      </Question>
      <AppTextField
        hint={t(
          'خالی بگذار تا خودمان نام بگذاریم',
          'Leave it empty and we’ll name it for you',
          'اتركه فارغًا لنسمّيه لك',
        )}
        label={t('عنوان (اختیاری)', 'Title (optional)', 'العنوان (اختياري)')}
        onChanged={(text) => onChanged({ ...form, title: text })}
        value={title}
      />
      <Sentence form={form} />
    </>
  );
}

const Question = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="flex flex-col gap-8">
    <PartHeading>{title}</PartHeading>
    {children}
  </section>
);

/**
 * PresentValueLine and ThresholdField both ask here, with the same source and reference, so the
 * line and the hint below the threshold speak of the same number. The assertion holds because
 * Terms, their parent, is rendered just after AlertFormSheet has found a source.
 */
const usePresentValue = ({ source, referenceId }: AlertForm) => useAtomValue(presentValueOf(source!, referenceId));

function PresentValueLine({ form }: { form: AlertForm }) {
  const t = useTexts();
  const writer = useAtomValue(plainAlertWriterProvider);
  // Three outcomes follow from this pair. With neither a value nor an error the skeleton shows.
  // With an error and no value, or with a result whose own value is null, the text says that it is
  // not available. Otherwise the number is written, and that includes 0, because the test is
  // against null and not for truth.
  const { value: present, error } = usePresentValue(form);
  const { unit } = alertSourceOf(form.source!);
  return (
    <p className="flex min-h-32 flex-wrap items-center gap-8 text-body">
      <Icon className="text-icon-muted" name="speed" size={18} />
      <span className="grow text-text-secondary">{t('مقدار فعلی', 'Current value', 'القيمة الحالية')}</span>
      {!present && !error ? (
        <SkeletonBar height={16} width={110} />
      ) : (
        <span className="font-bold">
          {present?.value == null
            ? t('فعلاً در دسترس نیست', 'Not available right now', 'غير متاحة حاليًا')
            : alertValueText(present.value, unit, writer)}
        </span>
      )}
    </p>
  );
}

/**
 * Names the threshold both above its field and in the list of what is missing, so the two can't
 * differ. The order of the questions matters: grams come first, then relative conditions, then the
 * plain units. For 'roshd' or another relative condition the label speaks of a change; asked after
 * the last line, a relative threshold in 'darsad' would be called a plain percentage.
 */
function thresholdLabel(t: ReturnType<typeof useTexts>, { source, condition }: AlertForm): string {
  const unit = thresholdUnitOf({ manba: source!, shart: condition });
  if (unit === 'geram') return t('چند گرم طلا؟', 'How many grams of gold?', 'كم غرامًا من الذهب؟');
  if (isRelative(condition)) return t('چند درصد تغییر؟', 'Change (%)', 'التغيّر (٪)');
  return unit === 'darsad' ? t('چند درصد؟', 'Percent', 'النسبة (٪)') : t('مبلغ هشدار', 'Threshold', 'الحد');
}

function ThresholdField({ form, onChanged }: TermsProps) {
  const t = useTexts();
  const formatter = useAtomValue(currencyFormatterProvider);
  const { value: present } = usePresentValue(form);
  const { source, condition, threshold, frequency } = form;
  // The unit of the threshold depends on the condition as well as on the source, so it can differ
  // from the unit in which PresentValueLine writes the current value. It is worked out anew when
  // the condition changes.
  const unit = thresholdUnitOf({ manba: source!, shart: condition });
  // The 'rial' entry carries the symbol of the currency chosen for display, since that is the
  // money in which the amount is typed. For saving and comparing, thresholdOf brings the typed
  // text to the stored scale with moneyScale.
  const symbols = {
    darsad: t('٪', '%', '٪'),
    geram: t('گرم', 'g', 'غرام'),
    rial: formatter.symbolOf(formatter.displayCurrencyId),
  };
  // Tells whether the condition is met already, before the alert exists. A present value of 0
  // takes part, as just null and undefined are ruled out. An empty threshold is not compared.
  // Relative conditions are left out because their threshold is a percentage, which can't be held
  // against the present value itself. The typed threshold goes through thresholdOf first, so that
  // both numbers reach isPast in the same scale.
  const isTrue =
    present?.value != null &&
    hasThreshold(form) &&
    !isRelative(condition) &&
    isPast(condition, present.value, readAmount(thresholdOf(form, moneyScale())));
  // Decimals are open for each unit other than 'rial'. For 'rial' they depend on hasFraction of
  // the present value, so until that has arrived, or if it fails, the field takes whole amounts.
  return (
    <div className="flex flex-col gap-8">
      <AmountField
        decimal={unit !== 'rial' || present?.hasFraction}
        label={thresholdLabel(t, form)}
        onChanged={(text) => onChanged({ ...form, threshold: text })}
        required
        tone="neutral"
        unit={symbols[unit]}
        value={threshold}
      />
      {/* What is told daily is told whether or not it crosses anything. */}
      {isTrue && frequency !== 'roozane' && (
        <p className="flex items-start gap-8 text-caption text-info">
          <Icon className="mt-1" name="info" size={16} />
          {t(
            'همین حالا برقرار است؛ وقتی برگردد و دوباره از این عدد بگذرد خبرت می‌کنیم.',
            'This condition is already true; you’ll be told once the value comes back and crosses again.',
            'هذا الشرط متحقق الآن؛ سنخبرك عندما تعود القيمة وتتجاوزه من جديد.',
          )}
        </p>
      )}
    </div>
  );
}

/**
 * Shows the unsaved form in the words that the list will use: the form's fields are put under the
 * names of a stored alert and given to awaitedText, as AlertFacts does with a saved one. A change
 * of wording there is seen in both places.
 */
function Sentence({ form }: { form: AlertForm }) {
  const t = useTexts();
  const writer = useAtomValue(plainAlertWriterProvider);
  const referenceOf = useAtomValue(referenceOfProvider);
  const { source, referenceId, condition } = form;
  const watch = { manba: source!, marjaId: referenceId, shart: condition, astane: thresholdOf(form, moneyScale()) };
  // The name falls back to empty text when nothing is found for the reference, which is also the
  // case for sources that need no record.
  const clause = awaitedText(watch, referenceOf(watch)?.title ?? '', writer);
  // Without a threshold the sentence would have no number to tell, so it is held back until one is
  // entered. The hooks above still run on each render, as they must.
  if (!hasThreshold(form)) return null;
  return (
    <p className="flex items-start gap-10 rounded-12 bg-primary/8 p-12 text-body">
      <Icon className="mt-2 text-primary" name="notifications_active" size={18} />
      <span>{t(`وقتی ${clause}، خبرت می‌کنیم.`, `We’ll tell you when ${clause}.`, `سننبّهك عندما ${clause}.`)}</span>
    </p>
  );
}

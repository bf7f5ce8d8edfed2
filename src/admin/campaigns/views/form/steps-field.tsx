// The messages of a campaign, a card each.
import { lastStepDay, mostSteps, placeholders, stepErrorOf, stepErrors } from '#core/model/campaigns.ts';
import type { CampaignStepError } from '#core/model/enums/staff.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Campaign, CampaignStep } from '#core/model/records/campaign.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { NumberStepper } from '#core/ui/fields/number-stepper.tsx';
import type { OwnFieldProps } from '../../../common/index.ts';
import { useInsertion } from './use-insertion.ts';

/**
 * The texts start empty and the caller sets the day, so a fresh step goes through the same checks
 * as an edited one.
 */
export const newStep = (offsetDays: number): CampaignStep => ({ offsetDays, title: '', body: '', route: '' });

/**
 * Each step is judged together with the one before it. For the first, `steps[-1]` is undefined, so
 * it has no predecessor to be compared with. The result runs parallel to the steps, so
 * `errors[place]` belongs to `steps[place]`.
 */
const errorsIn = (steps: readonly CampaignStep[]) => steps.map((step, place) => stepErrorOf(step, steps[place - 1]));

/**
 * Names only the first step that has an error, counted as on the cards, and gives undefined when
 * no step has one.
 */
export function missingStep({ steps }: Campaign): TextTriple | undefined {
  // `findIndex` gives -1 when nothing is wrong, which becomes 0. With errors `[undefined,
  // 'title']` it finds 1, so `wrong` is 2 and the answer reads "step 2".
  const wrong = errorsIn(steps).findIndex((error) => error !== undefined) + 1;
  return wrong > 0 ? [`مرحله‌ی ${wrong}`, `step ${wrong}`, `الخطوة ${wrong}`] : undefined;
}

/**
 * Keeps no state of its own. Each edit builds a new array with `with`, `toSpliced` or a spread and
 * hands it to `change`, and the errors are worked out again on the next render. The cards are
 * keyed by their place, so what a card remembers, such as the caret of its text, belongs to the
 * position and not to the step.
 */
export function StepsField({ record: { steps }, change }: OwnFieldProps<Campaign>) {
  const t = useTexts();
  const errors = errorsIn(steps);
  const add = () => {
    const last = steps.at(-1);
    // A new step comes two days after the last one: after day 3 it is day 5. `Math.min` keeps it
    // within `lastStepDay`, so after a step on that very day the new one gets the same day. An
    // empty list starts at day 1.
    change({ steps: [...steps, newStep(last ? Math.min(last.offsetDays + 2, lastStepDay) : 1)] });
  };
  return (
    <div className="flex flex-col gap-12">
      <p className="text-caption text-text-secondary">
        {t(
          'با لمس یک متغیر، آن را در متن بگذار. کسی که مقدارش را ندارد آن مرحله را نمی‌گیرد.',
          'Tap a variable to put it into the text. Whoever has no value for it doesn’t get that step.',
          'اضغط على متغير لإدراجه في النص. من ليست له قيمة لا تصله تلك الخطوة.',
        )}
      </p>
      {steps.map((step, place) => (
        <StepCard
          change={(part) => change({ steps: steps.with(place, { ...step, ...part }) })}
          error={errors[place]}
          // biome-ignore lint/suspicious/noArrayIndexKey: a step is its place
          key={place}
          number={place + 1}
          remove={steps.length > 1 ? () => change({ steps: steps.toSpliced(place, 1) }) : undefined}
          step={step}
        />
      ))}
      {steps.length < mostSteps && (
        <AppButton
          icon="add"
          label={t('افزودن مرحله', 'Add step', 'إضافة خطوة')}
          onPress={add}
          size="sm"
          variant="outline"
        />
      )}
    </div>
  );
}

interface StepCardProps {
  step: CampaignStep;
  number: number;
  /**
   * One error at a time, as `stepErrorOf` gives it; undefined when the step is in order.
   */
  error: CampaignStepError | undefined;
  /**
   * Takes only the fields that changed. The parent spreads them over the step, so the others stay
   * as they are.
   */
  change: (part: Partial<CampaignStep>) => void;
  /**
   * Undefined for the only step of a campaign, which hides the button and so keeps at least one
   * step in the list.
   */
  remove: (() => void) | undefined;
}

/** Each stands at what it speaks of; the others below the card. */
const ownPlace: readonly CampaignStepError[] = ['title', 'body', 'route'];

/**
 * Shows one step and passes every edit up at once. An error listed in `ownPlace` appears at its
 * field through `errorAt`, any other in the paragraph at the end. A name added to `ownPlace`
 * therefore needs an `errorAt` at some field too, or its message is shown nowhere.
 */
function StepCard({ step, number, error, change, remove }: StepCardProps) {
  const t = useTexts();
  // `body.field` must be the ref of the message text, since `insert` reads the selection from it.
  // The new text goes through the same `change` as typing does, and the caret is put behind the
  // inserted words once the field holds that text.
  const body = useInsertion(step.body, (text) => change({ body: text }));
  // Gives the message only to the field that the error names, so at most one of the three fields
  // shows one.
  const errorAt = (place: CampaignStepError) => (error === place ? t(...stepErrors[place]) : undefined);
  return (
    <AppCard raised={false}>
      <fieldset className="flex min-w-0 flex-col gap-12">
        <div className="flex min-h-36 flex-wrap items-center justify-between gap-8">
          <legend className="text-body font-bold">{t(`مرحله‌ی ${number}`, `Step ${number}`, `الخطوة ${number}`)}</legend>
          {remove && (
            <AppButton
              icon="delete_outline"
              label={t('حذف مرحله', 'Remove step', 'حذف الخطوة')}
              onPress={remove}
              size="sm"
              variant="ghost"
            />
          )}
        </div>
        <NumberStepper
          label={t(
            'در روز چندم پس از پیوستن یا شروع',
            'On which day after joining or the start',
            'في أي يوم بعد الانضمام أو البداية',
          )}
          max={lastStepDay}
          onChanged={(offsetDays) => change({ offsetDays })}
          value={step.offsetDays}
        />
        <AppTextField
          errorText={errorAt('title')}
          label={t('عنوان پیام', 'Message title', 'عنوان الرسالة')}
          onChanged={(title) => change({ title })}
          required
          value={step.title}
        />
        <AppTextField
          errorText={errorAt('body')}
          label={t('متن پیام', 'Message text', 'نص الرسالة')}
          maxLines={4}
          minLines={4}
          onChanged={(text) => change({ body: text })}
          ref={body.field}
          required
          value={step.body}
        />
        <div className="flex flex-wrap gap-8">
          {placeholders.map((placeholder) => (
            <AppButton
              key={placeholder}
              label={placeholder}
              onPress={() => body.insert(placeholder)}
              size="xs"
              variant="outline"
            />
          ))}
        </div>
        <AppTextField
          errorText={errorAt('route')}
          hint="/app/..."
          keyboardType="url"
          label={t('صفحه‌ای که باز می‌شود (اختیاری)', 'Page that it opens (optional)', 'الصفحة التي يفتحها (اختياري)')}
          onChanged={(route) => change({ route })}
          textDirection="ltr"
          value={step.route}
        />
        {error && !ownPlace.includes(error) && (
          <p className="text-caption text-danger" role="alert">
            {t(...stepErrors[error])}
          </p>
        )}
      </fieldset>
    </AppCard>
  );
}

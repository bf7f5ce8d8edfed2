// One question about a few categories at once: which of them are needs? A card on the home page.
import { useSetAtom } from 'jotai';
import { useState } from 'react';
import type { Texts } from '#core/model/language.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { PromptCard } from '#core/ui/cards/prompt-card.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { colorOfMeaning } from '#core/ui/theme/meanings.ts';
import { type NeedAnswers, needAskDoneProvider, saveNeedAnswers } from '../store/need-questions.ts';

/**
 * Shows a card that asks of several categories at once whether each is a need or a want.
 * `useNeedAnswers` holds the answers in memory, the rows report each tap to it, and nothing is
 * stored until the primary button saves them together. Saving successfully and putting the
 * question off both end in the same flag, which marks the question as done.
 */
export interface NeedAskProps {
  categories: readonly TransactionCategory[];
}

/**
 * The primary button has an action only once there is at least one answer; before that its label
 * asks for one. Not every category has to be answered: with three categories and one answer,
 * saving is already possible.
 */
export function NeedAskCard({ categories }: NeedAskProps) {
  const t = useTexts();
  const { answers, answer, saving, save, settle } = useNeedAnswers(categories);
  return (
    <PromptCard
      extra={<NeedAskRows answers={answers} categories={categories} onAnswer={answer} />}
      icon="rule"
      id="need-ask-card"
      message={reasonOf(t)}
      onPrimary={answers.size > 0 ? () => void save() : undefined}
      onSecondary={settle}
      primaryBusy={saving}
      primaryLabel={
        answers.size > 0 ? t('ثبت', 'Save', 'حفظ') : t('یکی را انتخاب کن', 'Choose an answer', 'اختر إجابة')
      }
      secondaryLabel={t(...words.later)}
      title={questionOf(t)}
    />
  );
}

const questionOf = (t: Texts) => t('کدوم‌ها ضروری‌اند؟', 'Which of these are needs?', 'أيّها ضروري؟');
const reasonOf = (t: Texts) =>
  t(
    'پیش از هر پیشنهادِ کم‌کردنِ خرج، بگو کدوم‌یکی از پرخرج‌ترین دسته‌هات واقعاً لازمه.',
    'Before any tip to cut spending, tell us which of your biggest categories are real needs.',
    'قبل أي اقتراح لتقليل الإنفاق، أخبرنا أيّ فئاتك الأكبر ضروري فعلًا.',
  );

/**
 * Keeps the answers by category id: true is a need, false a want, and a missing id means not
 * answered yet.
 */
function useNeedAnswers(categories: readonly TransactionCategory[]) {
  const setDone = useSetAtom(needAskDoneProvider);
  const [answers, setAnswers] = useState<NeedAnswers>(new Map());
  const [saving, setSaving] = useState(false);
  // Ends the question without saving anything itself. The secondary button calls it directly, so
  // answers chosen but not saved are not stored.
  const settle = () => setDone(true);
  /** When it fails the answers stay for another try. */
  const save = async () => {
    setSaving(true);
    try {
      await saveNeedAnswers(categories, answers);
      // Reached only when saving didn't throw, so a failed save doesn't mark the question as done.
      settle();
    } catch (error) {
      showSaveFailure(error);
    } finally {
      // Runs after success and failure alike, so the button doesn't stay busy.
      setSaving(false);
    }
  };
  // Builds a new Map because React would skip the update if it got the same one back. A later
  // entry replaces an earlier one with the same id: need and then want for one category leaves
  // just false. An answer can be switched this way but not withdrawn.
  const answer = (id: string, isNeed: boolean) => setAnswers(new Map([...answers, [id, isNeed]]));
  return { answers, answer, saving, save, settle };
}

interface NeedAskRowsProps extends NeedAskProps {
  answers: NeedAnswers;
  onAnswer: (id: string, isNeed: boolean) => void;
}

/**
 * Compares with true and false explicitly, since an unanswered category yields undefined and must
 * leave both chips unselected.
 */
function NeedAskRows({ categories, answers, onAnswer }: NeedAskRowsProps) {
  const t = useTexts();
  return (
    <ul className="flex flex-col gap-8">
      {categories.map(({ id, name }) => (
        <li className="flex flex-wrap items-center gap-8" key={id}>
          <span className="line-clamp-2 whole-words basis-[5rem] text-body font-semibold">{name}</span>
          <fieldset aria-label={name} className="contents">
            <ChoiceChip
              color={colorOfMeaning('need')}
              id={`need-ask-${id}-need`}
              label={t('ضروری', 'Need', 'ضروري')}
              onPress={() => onAnswer(id, true)}
              selected={answers.get(id) === true}
            />
            <ChoiceChip
              color={colorOfMeaning('want')}
              id={`need-ask-${id}-want`}
              label={t('دلخواه', 'Want', 'اختياري')}
              onPress={() => onAnswer(id, false)}
              selected={answers.get(id) === false}
            />
          </fieldset>
        </li>
      ))}
    </ul>
  );
}

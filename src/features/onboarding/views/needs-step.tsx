// Which of the largest expenses are needs, so that no advice ever touches them.
import { useAtomValue, useSetAtom } from 'jotai';
import { useEffect, useEffectEvent, useState } from 'react';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { SurfaceCard } from '#core/ui/cards/accent-surfaces.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { dearestUndecidedProvider, needAskDoneProvider, saveNeedAnswers } from '#features/categories/index.ts';
import { StepPage, type StepProps } from './step-page.tsx';

/**
 * Lets the person mark each of the largest undecided categories as a need or a want. Choices
 * gather in a map by category id and are written together on Save. Both Save and “later” set the
 * asked mark before going on, while a failed save keeps the page and its choices. With nothing to
 * ask about, the step moves on by itself without setting the mark.
 */
export function NeedsStep({ onNext }: StepProps) {
  const t = useTexts();
  // The list is undefined until it has been read. This tells “still loading” apart from “nothing
  // to ask”, since both leave the categories empty.
  const isRead = useAtomValue(collections['transaction-category'].listProvider) !== undefined;
  const categories = useAtomValue(dearestUndecidedProvider);
  const setAsked = useSetAtom(needAskDoneProvider);
  const [answers, setAnswers] = useState<ReadonlyMap<string, boolean>>(new Map());
  const [busy, setBusy] = useState(false);

  // The mark is the same one the registration flow reads as needsAsked when it works out its
  // steps.
  const finish = () => {
    setAsked(true);
    onNext();
  };
  const hasNothingToAsk = isRead && categories.length === 0;
  // The parent passes a new onNext on each render. As an effect event it is always the latest one
  // without being a dependency; as a dependency it could run the effect again and skip further
  // steps.
  const moveOn = useEffectEvent(onNext);
  // Moving on changes the parent's state, which must not happen during render, hence the effect.
  useEffect(() => {
    if (hasNothingToAsk) moveOn();
  }, [hasNothingToAsk]);

  const save = async () => {
    setBusy(true);
    try {
      // One answer is enough to save. With three categories and one chosen, all three are passed
      // on and the map has a single entry, leaving the other two without an answer.
      await saveNeedAnswers(categories, answers);
      finish();
    } catch (error) {
      // Unlocked only on failure. After a success the step is left, so the buttons stay locked
      // until then.
      setBusy(false);
      showErrorToast(error);
    }
  };
  // Covers loading as well as nothing to ask. It has to come after the hooks above.
  if (categories.length === 0) return null;
  const choices = [
    { isNeed: true, icon: 'check_circle_outline', label: t('ضروری', 'Need', 'ضروري') },
    { isNeed: false, icon: 'favorite_border', label: t('دلخواه', 'Want', 'اختياري') },
  ] as const;
  // Each press copies the map, because React would not notice a change inside the same one. An
  // unanswered category reads as undefined, which equals neither true nor false, so neither of its
  // chips is selected.
  return (
    <StepPage
      body={t(
        'قبل از هر پیشنهادی برای کم کردنِ خرج، بگو کدوم دسته‌های بزرگت واقعاً ضروری‌اند.',
        'Before any tip to cut spending, tell us which of your biggest categories are real needs.',
        'قبل أي نصيحة لتقليل الإنفاق، أخبرنا أي فئاتك الكبرى ضرورية فعلًا.',
      )}
      busy={busy}
      icon="balance"
      scene={{ name: 'planSplit', share: 0.2 }}
      primary={{ label: t('ثبت', 'Save', 'حفظ'), icon: 'check', onPress: answers.size > 0 ? save : undefined }}
      secondary={{ label: t(...words.later), onPress: finish }}
      title={t('کدوم‌ها ضروری‌اند؟', 'Which of these are needs?', 'أيها ضروري؟')}
    >
      <SurfaceCard radius={20}>
        <ul className="flex flex-col gap-10">
          {categories.map(({ id, name }) => (
            <li className="flex flex-wrap items-center gap-8" key={id}>
              <span className="line-clamp-2 min-w-0 grow text-body font-bold">{name}</span>
              <fieldset aria-label={name} className="flex flex-wrap gap-8">
                {choices.map(({ isNeed, icon, label }) => (
                  <ChoiceChip
                    icon={icon}
                    key={icon}
                    label={label}
                    onPress={() => setAnswers(new Map(answers).set(id, isNeed))}
                    selected={answers.get(id) === isNeed}
                  />
                ))}
              </fieldset>
            </li>
          ))}
        </ul>
      </SurfaceCard>
    </StepPage>
  );
}

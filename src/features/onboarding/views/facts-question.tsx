// On home: what the household told about itself, to complete or to confirm.
import { useState } from 'react';
import { words } from '#core/model/words.ts';
import { useFactTexts } from '#core/money/fact-texts.ts';
import { useTexts } from '#core/state/language.ts';
import { PromptCard } from '#core/ui/cards/prompt-card.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { confirmFacts, restFacts } from '../store/facts-question.ts';
import type { HomeQuestion } from '../store/home-question.ts';
import { openFactsForm } from './facts-form.tsx';
import { RentQuestion } from './rent-question.tsx';

/**
 * Shows one of three cards on home, picked by the kind of the question: an invitation to the short
 * form, the question about rent, or the known facts to be confirmed. The invitation opens the form
 * with only what is still unknown, while edit on the confirming card opens it with the known facts
 * too. Confirming goes through the store and speaks up only when it fails.
 */
export function FactsQuestion({ question }: { question: HomeQuestion }) {
  const t = useTexts();
  const { nameOf, valueText } = useFactTexts();
  const [isBusy, setBusy] = useState(false);
  if (question.kind === 'first') {
    return (
      <PromptCard
        icon="person_search"
        message={t(
          'چند سؤالِ کوتاه (خانه، خانوار، روزِ حقوق) تا حساب‌وکتاب‌ها دقیق‌تر شوند.',
          'A few quick questions (home, household, payday) for sharper numbers.',
          'بضعة أسئلة قصيرة (السكن، الأسرة، يوم الراتب) لأرقام أدق.',
        )}
        onPrimary={() => void openFactsForm(false)}
        onSecondary={restFacts}
        primaryLabel={t('جواب می‌دهم', 'Answer', 'أجيب')}
        secondaryLabel={t(...words.later)}
        title={t('اطلاعاتِ مالیِ من', 'My financial info', 'معلوماتي المالية')}
      />
    );
  }
  // Past this line the question is the kind that carries facts, which confirm and the card below
  // rely on.
  if (question.kind === 'rent') return <RentQuestion tomans={question.tomans} />;
  const confirm = async () => {
    // Shows the button as busy while the store works. It is released before the result is looked
    // at, so after a failure the person can try again.
    setBusy(true);
    const isConfirmed = await confirmFacts(question.facts);
    setBusy(false);
    // Success needs no message here; a result of false leads to the toast.
    if (isConfirmed) return;
    showToast({
      kind: 'danger',
      title: t('ذخیره نشد؛ دوباره امتحان کن', 'Couldn’t save — try again', 'لم يُحفظ؛ حاول مجددًا'),
    });
  };
  return (
    <PromptCard
      icon="fact_check"
      message={question.facts.map(({ key, value }) => `${nameOf(key)}: ${valueText(key, value)}`).join(' · ')}
      onPrimary={() => void confirm()}
      onSecondary={() => void openFactsForm(true)}
      primaryBusy={isBusy}
      primaryLabel={t('بله، درست است', 'Yes, still right', 'نعم، صحيح')}
      secondaryLabel={t(...words.edit)}
      title={t('این‌ها هنوز درست است؟', 'Is this still right?', 'هل ما زال هذا صحيحًا؟')}
    />
  );
}

// One question about a few categories at once: which of them are needs? As a card on the home page, and as a sheet.
import { useSetAtom } from 'jotai';
import { useState } from 'react';
import type { Texts } from '#core/model/language.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { SaveCancelBar } from '#core/ui/button-pair.tsx';
import { AppSheetFrame, showAppSheet, useCloseSheet } from '#core/ui/overlays.tsx';
import { PromptCard } from '#core/ui/prompt-card.tsx';
import { showSaveFailure } from '#core/ui/toast.tsx';
import { type NeedAnswers, needAskDoneProvider, saveNeedAnswers } from '../store/need-questions.ts';

export interface NeedAskProps {
  categories: readonly TransactionCategory[];
}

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
      primaryLabel={t('ثبت', 'Save', 'حفظ')}
      secondaryLabel={t('بعداً', 'Later', 'لاحقًا')}
      title={questionOf(t)}
    />
  );
}

export const showNeedAskSheet = (categories: readonly TransactionCategory[]) =>
  showAppSheet(() => <NeedAskSheet categories={categories} />);

function NeedAskSheet({ categories }: NeedAskProps) {
  const t = useTexts();
  const close = useCloseSheet();
  const { answers, answer, saving, save } = useNeedAnswers(categories);
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          cancelEnabled={!saving}
          cancelLabel={t('بعداً', 'Later', 'لاحقًا')}
          onCancel={() => close()}
          onSave={async () => {
            if (await save()) close();
          }}
          saveEnabled={answers.size > 0}
          saveLabel={t('ثبت', 'Save', 'حفظ')}
          saving={saving}
        />
      }
      title={questionOf(t)}
    >
      <p className="pb-12 text-body text-text-secondary">{reasonOf(t)}</p>
      <NeedAskRows answers={answers} categories={categories} onAnswer={answer} />
    </AppSheetFrame>
  );
}

const questionOf = (t: Texts) => t('کدوم‌ها ضروری‌اند؟', 'Which of these are needs?', 'أيّها ضروري؟');
const reasonOf = (t: Texts) =>
  t(
    'پیش از هر پیشنهادِ کم‌کردنِ خرج، بگو کدوم‌یکی از پرخرج‌ترین دسته‌هات واقعاً لازمه.',
    'Before any tip to cut spending, tell us which of your biggest categories are real needs.',
    'قبل أي اقتراح لتقليل الإنفاق، أخبرنا أيّ فئاتك الأكبر ضروري فعلًا.',
  );

function useNeedAnswers(categories: readonly TransactionCategory[]) {
  const setDone = useSetAtom(needAskDoneProvider);
  const [answers, setAnswers] = useState<NeedAnswers>(new Map());
  const [saving, setSaving] = useState(false);
  const settle = () => setDone(true);
  /** False when it failed; the answers then stay for another try. */
  const save = async () => {
    setSaving(true);
    try {
      await saveNeedAnswers(categories, answers);
      settle();
      return true;
    } catch (error) {
      showSaveFailure(error);
      return false;
    } finally {
      setSaving(false);
    }
  };
  const answer = (id: string, isNeed: boolean) => setAnswers(new Map([...answers, [id, isNeed]]));
  return { answers, answer, saving, save, settle };
}

interface NeedAskRowsProps extends NeedAskProps {
  answers: NeedAnswers;
  onAnswer: (id: string, isNeed: boolean) => void;
}

function NeedAskRows({ categories, answers, onAnswer }: NeedAskRowsProps) {
  const t = useTexts();
  return (
    <ul className="flex flex-col gap-8">
      {categories.map(({ id, name }) => (
        <li className="flex items-center gap-8" key={id}>
          <span className="line-clamp-2 min-w-0 grow text-body font-semibold">{name}</span>
          <fieldset aria-label={name} className="contents">
            <AppButton
              id={`need-ask-${id}-need`}
              label={t('ضروری', 'Need', 'ضروري')}
              onPress={() => onAnswer(id, true)}
              selected={answers.get(id) === true}
              size="xs"
              variant={answers.get(id) === true ? 'primary' : 'light'}
            />
            <AppButton
              id={`need-ask-${id}-want`}
              label={t('دلخواه', 'Want', 'اختياري')}
              onPress={() => onAnswer(id, false)}
              selected={answers.get(id) === false}
              size="xs"
              variant={answers.get(id) === false ? 'warning' : 'light'}
            />
          </fieldset>
        </li>
      ))}
    </ul>
  );
}

// A short question with two answers, between other cards.
import type { ReactNode } from 'react';
import type { IconName } from '../icons/icon.tsx';
import { type QuestionAnswers, QuestionLayout } from '../pages/question-layout.tsx';
import { AppCard } from './app-card.tsx';

export interface PromptCardProps extends QuestionAnswers {
  icon: IconName;
  title: string;
  message: string;
  extra?: ReactNode;
  /**
   * Reaches the layout under the name busy.
   */
  primaryBusy?: boolean;
  id?: string;
}

/**
 * Renames message and primaryBusy for QuestionLayout and passes the answers through untouched. The
 * spread comes first, so the props written after it win over anything of the same name in
 * question.
 */
export const PromptCard = ({ id, message, extra, primaryBusy, ...question }: PromptCardProps) => (
  <AppCard id={id} raised={false} padding="flex flex-col gap-10 px-14 pt-14 pb-12">
    <QuestionLayout {...question} body={message} busy={primaryBusy} look="card">
      {extra}
    </QuestionLayout>
  </AppCard>
);

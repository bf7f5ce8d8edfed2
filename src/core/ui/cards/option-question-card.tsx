// A tinted card that asks one question about the record it stands in.
import type { ReactNode } from 'react';
import { AppButton } from '../buttons/app-button.tsx';
import type { IconName } from '../icons/icon.tsx';
import { type QuestionAnswers, QuestionLayout } from '../pages/question-layout.tsx';
import { colorOf, tintOf } from '../theme/palette.ts';

export interface OptionQuestionCardProps extends QuestionAnswers {
  id: string;
  icon: IconName;
  title: string;
  body: string;
  /** What the question is about. */
  children?: ReactNode;
  /** A third answer, as a link. */
  extraLabel?: string;
  onExtra?: () => void;
  /** Something is wrong, not only open. */
  danger?: boolean;
  busy?: boolean;
}

export function OptionQuestionCard({ id, extraLabel, onExtra, danger, ...question }: OptionQuestionCardProps) {
  const color = colorOf(danger ? 'danger' : 'primary');
  return (
    <section
      className="flex flex-col gap-12 rounded-16 border p-14"
      id={id}
      style={{ background: tintOf(color, 6), borderColor: tintOf(color, 30) }}
    >
      <QuestionLayout {...question} color={color} look="part" />
      {extraLabel && (
        <div>
          <AppButton
            disabled={question.busy}
            id="oq-extra"
            label={extraLabel}
            onPress={onExtra}
            size="xs"
            variant="link"
          />
        </div>
      )}
    </section>
  );
}

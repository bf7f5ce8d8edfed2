// The pages that the guided flows are made of: a question with two ways on, and the end.
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { ButtonPair } from '#core/ui/button-pair.tsx';
import { FlowPage } from '#core/ui/guided-flow.tsx';
import { HeroIconBadge } from '#core/ui/hero-icon-badge.tsx';
import type { IconName } from '#core/ui/icon.tsx';

export interface FlowQuestionProps {
  icon: IconName;
  title: string;
  body: string;
  /** "Save" without it. */
  label?: string;
  /**
   * Changes the look of the main button and nothing else; no extra confirmation is asked for.
   */
  danger?: boolean;
  /** The answer is complete. */
  isReady?: boolean;
  /** The answer is being kept. */
  busy: boolean;
  /**
   * Called by the main button, which is disabled until isReady holds and shows its loading state
   * while busy.
   */
  onAnswer: () => void;
  /** "Later" without it. */
  otherLabel?: string;
  /**
   * Called by the second button, which is disabled while busy so that a page isn't left in the
   * middle of a save.
   */
  onOther: () => void;
  children: ReactNode;
}

/**
 * Keeps no state of its own: the caller holds the answer, decides when it is complete and reports
 * when it is being saved. Leaving out isReady means the question can be answered right away, which
 * suits a page whose starting value is already a valid answer.
 */
export function FlowQuestion(props: FlowQuestionProps) {
  const { icon, title, body, label, danger = false, isReady = true, busy, onAnswer, otherLabel, onOther } = props;
  const t = useTexts();
  return (
    <FlowPage
      body={body}
      footer={
        <ButtonPair
          first={
            <AppButton
              disabled={!isReady}
              fullWidth
              label={label ?? t('ذخیره', 'Save', 'حفظ')}
              loading={busy}
              onPress={onAnswer}
              variant={danger ? 'danger' : 'primary'}
            />
          }
          second={
            <AppButton
              disabled={busy}
              fullWidth
              label={otherLabel ?? t('بعداً', 'Later', 'لاحقًا')}
              onPress={onOther}
              variant="ghost"
            />
          }
        />
      }
      hero={<HeroIconBadge icon={icon} />}
      title={title}
    >
      <div className="flex flex-col gap-14 text-start">{props.children}</div>
    </FlowPage>
  );
}

export interface FlowEndProps {
  title: string;
  body?: string;
  /** "Done" without it. */
  label?: string;
  onClose: () => void;
}

/**
 * Has a single button and saves nothing, so whatever the flow had to keep must be stored before
 * this page is shown.
 */
export function FlowEnd({ title, body = '', label, onClose }: FlowEndProps) {
  const t = useTexts();
  return (
    <FlowPage
      body={body}
      footer={<AppButton fullWidth icon="check" label={label ?? t('تمام', 'Done', 'تم')} onPress={onClose} />}
      hero={<HeroIconBadge icon="check" />}
      title={title}
    />
  );
}

// The pages that most guided flows are made of: a question with one or two ways on, and the end.
import type { ReactNode } from 'react';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { ButtonPair } from '../buttons/button-pair.tsx';
import { HeroIconBadge } from '../cards/hero-icon-badge.tsx';
import type { IconName } from '../icons/icon.tsx';
import { FlowPage } from './guided-flow.tsx';

export interface FlowQuestionProps {
  icon: IconName;
  title: string;
  body?: string;
  /** "Save" without it. */
  label?: string;
  labelIcon?: IconName;
  danger?: boolean;
  /** The answer is complete. */
  isReady?: boolean;
  /** The answer is being kept. */
  busy?: boolean;
  /** Without it the choices on the page are the answer. */
  onAnswer?: () => void;
  /** "Later" without it. */
  otherLabel?: string;
  /** Without it there is no way around the question. */
  onOther?: () => void;
  children?: ReactNode;
}

export function FlowQuestion(props: FlowQuestionProps) {
  const { icon, title, body, isReady = true, busy = false, onAnswer, onOther } = props;
  const t = useTexts();
  const answer = onAnswer && (
    <AppButton
      disabled={!isReady}
      fullWidth
      icon={props.labelIcon}
      label={props.label ?? t(...words.save)}
      loading={busy}
      onPress={onAnswer}
      variant={props.danger ? 'danger' : 'primary'}
    />
  );
  const other = onOther && (
    <AppButton
      disabled={busy}
      fullWidth
      label={props.otherLabel ?? t(...words.later)}
      onPress={onOther}
      variant="ghost"
    />
  );
  return (
    <FlowPage
      body={body}
      footer={answer && other ? <ButtonPair first={answer} second={other} /> : (answer ?? other)}
      hero={<HeroIconBadge icon={icon} />}
      title={title}
    >
      {props.children && <div className="flex flex-col gap-14 text-start">{props.children}</div>}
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

export function FlowEnd({ title, body, label, onClose }: FlowEndProps) {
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

// The pages that most guided flows are made of: a question with one or two ways on, and the end.
import { type ReactNode, useId } from 'react';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { ButtonPair } from '../buttons/button-pair.tsx';
import type { IconName } from '../icons/icon.tsx';
import { type HeroScene, SceneHero } from '../scenes/scene-hero.tsx';
import { AnswerFirst, FlowPage } from './guided-flow.tsx';

export interface FlowQuestionProps {
  icon: IconName;
  /** Painted above the question; the icon stands in for it. */
  scene?: HeroScene;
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
  const whyId = useId();
  const answer = onAnswer && (
    <AppButton
      disabled={!isReady}
      fullWidth
      icon={props.labelIcon}
      label={props.label ?? t(...words.save)}
      loading={busy}
      onPress={onAnswer}
      reason={whyId}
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
      hero={<SceneHero icon={icon} scene={props.scene} />}
      title={title}
    >
      {props.children && <div className="flex flex-col gap-14 text-start">{props.children}</div>}
      {answer && <AnswerFirst id={whyId} />}
    </FlowPage>
  );
}

export interface FlowEndProps {
  title: string;
  /** A smiling face without it. */
  scene?: HeroScene;
  body?: string;
  /** "Done" without it. */
  label?: string;
  onClose: () => void;
}

const smile: HeroScene = { name: 'mood', facts: { tone: 'success' }, share: 0.36 };

export function FlowEnd({ title, scene = smile, body, label, onClose }: FlowEndProps) {
  const t = useTexts();
  return (
    <FlowPage
      body={body}
      footer={<AppButton fullWidth icon="check" label={label ?? t('تمام', 'Done', 'تم')} onPress={onClose} />}
      hero={<SceneHero icon="check" scene={scene} />}
      title={title}
    />
  );
}

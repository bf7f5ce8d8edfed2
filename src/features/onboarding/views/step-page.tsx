// The page of every question: a picture, the question, the answers, and at its foot the way on.
import { type ReactNode, useId } from 'react';
import { PrimaryButton, SecondaryTextButton } from '#core/ui/buttons/accent-buttons.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { AnswerFirst, FlowPage } from '#core/ui/pages/guided-flow.tsx';
import { type HeroScene, SceneHero } from '#core/ui/scenes/scene-hero.tsx';

/** So long a choice is seen before the next question comes by itself. */
export const choiceShownMs = 320;

export interface StepProps {
  onNext: () => void;
}

export interface StepPageProps {
  icon: IconName;
  /** Painted above the question; the icon stands in for it. */
  scene?: HeroScene;
  title: string;
  body: string;
  primary?: { label: string; icon?: IconName; onPress?: () => void };
  secondary?: { label: string; onPress: () => void };
  /** The answer is being saved. */
  busy?: boolean;
  children?: ReactNode;
}

export function StepPage(props: StepPageProps) {
  const { title, body, primary, secondary, busy = false, children } = props;
  const whyId = useId();
  const first = primary && (
    <div className="flex w-full *:grow">
      <PrimaryButton
        busy={busy}
        icon={primary.icon ?? 'arrow_forward'}
        label={primary.label}
        onPress={primary.onPress}
        reason={whyId}
      />
    </div>
  );
  const second = secondary && (
    <div className="flex w-full *:grow">
      <SecondaryTextButton label={secondary.label} onPress={busy ? undefined : secondary.onPress} />
    </div>
  );
  return (
    <FlowPage
      body={body}
      footer={first && second ? <ButtonPair first={first} second={second} /> : (first ?? second)}
      hero={<SceneHero icon={props.icon} scene={props.scene} />}
      title={title}
    >
      {children && <div className="flex flex-col gap-12 text-start">{children}</div>}
      {primary && <AnswerFirst id={whyId} />}
    </FlowPage>
  );
}

// Celebrates a step on the way of a goal, and offers to share it.
import { useEffect, useRef } from 'react';
import type { GoalCelebrationKind } from '#core/model/enums.ts';
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { PrimaryButton } from '../buttons/accent-buttons.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';
import { burstConfetti } from '../motion/confetti.ts';
import { PaintedScene } from '../scenes/painted-scene.tsx';
import type { SceneName } from '../scenes/scenes.ts';
import { AccentToneScope, gradientCss, heroGradient, makeAccentTone, useColors } from '../theme/accent-tone.tsx';
import { tintOf } from '../theme/palette.ts';

/**
 * One shape serves all kinds, and each kind reads just the fields it needs, so percent and weeks
 * must be filled even where the card does not print them.
 */
export interface Milestone {
  readonly kind: GoalCelebrationKind;
  /** The goal's or the loan's name; empty for a streak. */
  readonly title: string;
  /** The part of the way done. */
  readonly percent: number;
  /** The part that recorded transactions confirm. */
  readonly verifiedPercent?: number | null;
  /**
   * Read by the headline of a streak, and handed to the scene as its count for every kind.
   */
  readonly weeks: number;
}

/**
 * What sets one kind apart from another; the layout of the card is shared.
 */
interface Look {
  readonly icon: IconName;
  readonly scene: SceneName;
  /**
   * Gets the whole milestone, so that each kind can take its own figure from it: percent for a
   * step, weeks for a streak, none for the two that mark an end.
   */
  readonly headline: (t: Texts, milestone: Milestone) => string;
  /**
   * Set for the kinds that start confetti; left out, the card stays still.
   */
  readonly celebrates?: boolean;
}

/**
 * The Record type demands an entry for every kind, so a new kind does not compile until it has a
 * look here.
 */
const looks: Readonly<Record<GoalCelebrationKind, Look>> = {
  milestone: {
    icon: 'outlined_flag',
    scene: 'milestone',
    // The figure goes in as it is, without rounding or localized digits: 40 reads "40% of the way
    // there".
    headline: (t, { percent }) =>
      t(`${percent}٪ راه رو رفتی`, `${percent}% of the way there`, `قطعت ${percent}٪ من الطريق`),
  },
  reached: {
    icon: 'sports_score',
    scene: 'goalReached',
    headline: (t) => t('رسیدی!', 'You made it!', 'وصلت!'),
    celebrates: true,
  },
  streak: {
    icon: 'local_fire_department',
    scene: 'streak',
    headline: (t, { weeks }) =>
      t(
        `${weeks} هفته پشت سر هم زیر برنامه`,
        `${weeks} weeks under plan in a row`,
        `${weeks} أسابيع متتالية ضمن الخطة`,
      ),
  },
  debtFree: {
    icon: 'lock_open',
    scene: 'loanFree',
    headline: (t) => t('این قسط تموم شد!', 'This loan is paid off!', 'انتهى هذا القسط!'),
    celebrates: true,
  },
};

export interface MilestoneCardProps {
  milestone: Milestone;
  /** The colour of goals, as #rrggbb. */
  seedColor: string;
  /**
   * Sharing is left to the caller; the card knows nothing of the texts or the sheet.
   */
  onShare: () => void;
}

/**
 * The kind picks the look, the seed colour makes both the tone and the ground, and AccentToneScope
 * hands that tone to what is inside, such as the button.
 */
export function MilestoneCard({ milestone, seedColor, onShare }: MilestoneCardProps) {
  const t = useTexts();
  const colors = useColors();
  const { kind, title, percent, verifiedPercent, weeks } = milestone;
  const { icon, scene, headline, celebrates } = looks[kind];
  // A ref and not state, since it must outlast a restart of the effect and changes nothing that is
  // drawn.
  const celebrated = useRef(false);
  // Once: a page that was covered starts its effects anew when it is shown again.
  useEffect(() => {
    // The ref belongs to the mounted card. Going from one celebrating kind to another on the same
    // card brings no second burst, so a caller who wants one gives the card a new key.
    if (!celebrates || celebrated.current) return;
    // Marked before the confetti starts, so a restart while it is still flying finds it done.
    celebrated.current = true;
    void burstConfetti();
  }, [celebrates]);
  // The line appears only where it adds something: with percent 40, a verified 25 is shown and a
  // verified 40 is not. The test is against null and not for truth, so a verified 0 still counts.
  const isPartlyVerified = kind === 'milestone' && verifiedPercent != null && verifiedPercent < percent;
  const tone = makeAccentTone(colors, seedColor);
  // Fades out 90px from a point near the upper left corner. It stands before the gradient in the
  // background because CSS paints the first layer on top.
  const light = `radial-gradient(circle 90px at 50px 50px, ${tintOf(tone.backdrop, 34)}, transparent)`;
  return (
    <AccentToneScope tone={tone}>
      <div
        className="relative overflow-clip rounded-20 px-16 pt-16 pb-14"
        style={{ background: `${light}, ${gradientCss(heroGradient(colors, seedColor))}` }}
      >
        <Icon name={icon} size={128} className="absolute -right-18 -bottom-22 opacity-8" />
        <div className="relative flex flex-col gap-12">
          <div className="capped-growth flex flex-wrap items-center gap-12">
            <span className="size-84 shrink-0">
              <PaintedScene facts={{ share: percent / 100, count: weeks }} name={scene}>
                <Icon name={icon} size={56} />
              </PaintedScene>
            </span>
            <div className="flex whole-words basis-[8rem] flex-col gap-2">
              <h2 className="text-title font-black">{headline(t, milestone)}</h2>
              {title && <p className="line-clamp-1 text-body font-semibold opacity-85">{title}</p>}
            </div>
          </div>
          {isPartlyVerified && (
            <p className="flex items-center gap-6 text-caption opacity-85">
              <Icon name="verified" size={16} />
              {t(
                `${verifiedPercent}٪ تأییدشده با تراکنش واقعی`,
                `${verifiedPercent}% verified by real transactions`,
                `${verifiedPercent}٪ مؤكد بمعاملات حقيقية`,
              )}
            </p>
          )}
          <div className="ml-auto">
            <PrimaryButton
              id="milestone.share"
              label={t('اشتراک', 'Share', 'مشاركة')}
              icon="ios_share"
              onPress={onShare}
            />
          </div>
        </div>
      </div>
    </AccentToneScope>
  );
}

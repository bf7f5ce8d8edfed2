// "What can I do?": a few steps, each with what it is worth and the way to do it.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { formatNumber } from '#core/model/format.ts';
import type { HomeStory, StoryStep } from '#core/model/story.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { SurfaceCard } from '#core/ui/cards/accent-surfaces.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { useAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { tintOf } from '#core/ui/theme/palette.ts';
import { dearestUndecidedProvider, openNeedFlow } from '#features/categories/index.ts';
import { takeUp } from '../store/act.ts';
import { Entering, SlideBody, SlideLabel } from './slide-parts.tsx';

/**
 * Draws the plan page of a story: a label, the title and an ordered list of steps, with a button
 * that opens the need flow while the list from dearestUndecidedProvider has entries. PlanSlide
 * lays out the column and staggers the entrances, handing each step to Step with its place and the
 * whole story. Step builds one row and lets it be pressed only if its action has a kind; the press
 * then passes story and action to takeUp. The table here finds the icon by the step's key, and a
 * key it lacks gets 'auto_awesome'.
 */
const stepIcons: Readonly<Record<string, IconName>> = {
  move: 'swap_horiz',
  trim: 'content_cut',
  asset: 'account_balance',
  ask: 'event_repeat',
  back: 'replay',
  cap: 'speed',
  halve: 'pie_chart_outline',
  subs: 'autorenew',
  save: 'savings',
  buffer: 'shield',
  idle: 'account_balance_wallet',
};

/**
 * Steps enter at 120 + 70 * index ms, so the first three start at 120, 190 and 260 and the horizon
 * label at 300. A fourth step starts at 330, after that label, though it stands above it.
 */
export function PlanSlide({ story }: { story: HomeStory }) {
  const t = useTexts();
  const { kicker, title, steps = [], horizon } = story;
  const unclear = useAtomValue(dearestUndecidedProvider);
  return (
    <SlideBody>
      <Entering>
        <SlideLabel icon="checklist" text={kicker} />
      </Entering>
      <Entering after={60}>
        <p className="text-title leading-[1.5] font-bold">{title}</p>
      </Entering>
      <ol className="flex w-full flex-col gap-12">
        {steps.map((step, index) => (
          <li key={step.key}>
            <Entering after={120 + 70 * index}>
              <Step index={index} step={step} story={story} />
            </Entering>
          </li>
        ))}
      </ol>
      {unclear.length > 0 && (
        <Button
          className="flex min-h-40 items-center gap-4 rounded-full border border-current/20 bg-current/6 px-12 text-label font-bold"
          onPress={() => void openNeedFlow()}
        >
          <Icon name="rule" size={16} />
          {t('اول بگو کدام‌ها لازم‌اند', 'Tell us what’s a need first', 'أخبرنا أولًا بما هو ضروري')}
        </Button>
      )}
      {horizon && (
        <Entering after={300}>
          <SlideLabel icon="auto_awesome" text={horizon.title} />
        </Entering>
      )}
    </SlideBody>
  );
}

function Step({ story, step, index }: { story: HomeStory; step: StoryStep; index: number }) {
  const language = useLanguage();
  // Step has to be rendered under an accent tone: without one, reading tone.backdrop below would
  // throw.
  const tone = useAccentTone()!;
  const { key, title, value, note, action } = step;
  const isFirst = index === 0;
  // Built once for both the pressable and the plain card. It is made of spans because a button may
  // hold only inline content. Its chevron hangs on the same action?.kind test as the button below,
  // so change the two together.
  const content = (
    <span className="capped-growth flex items-center gap-12 text-start">
      <span className="relative shrink-0">
        <span
          className={`grid size-44 place-items-center rounded-16 ${isFirst ? 'text-black/87' : ''}`}
          style={{ background: tintOf(tone.backdrop, isFirst ? 90 : 28) }}
        >
          <Icon name={stepIcons[key] ?? 'auto_awesome'} size={23} />
        </span>
        <span
          className="absolute -start-6 -top-6 grid size-20 place-items-center rounded-full text-caption font-black text-black/87"
          style={{ background: tone.content }}
        >
          {formatNumber(index + 1, { language })}
        </span>
      </span>
      <span className="flex whole-words flex-col gap-2">
        {value && <bdi className="text-title-medium font-black">{value}</bdi>}
        <span className="text-body leading-[1.45] font-semibold">{title}</span>
        {note && <span className="text-caption text-text-muted">{note}</span>}
      </span>
      {action?.kind && <Icon className="opacity-60" name="chevron_right" size={20} />}
    </span>
  );
  // The card itself has no padding; the button or the div brings it, so that a press on the very
  // edge of the card still counts.
  return (
    <SurfaceCard padding="p-0" radius={20} tint={tone.backdrop}>
      {action?.kind ? (
        <Button className="block w-full rounded-20 p-12 data-pressed:bg-white/8" onPress={() => takeUp(story, action)}>
          {content}
        </Button>
      ) : (
        <div className="p-12">{content}</div>
      )}
    </SurfaceCard>
  );
}

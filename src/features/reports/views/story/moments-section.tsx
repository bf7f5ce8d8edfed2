// What stood out in the period, as cards to turn; each tells the figures behind it.
import { useAtomValue } from 'jotai';
import { isAssistantOfferedProvider } from '#core/live/assistant-status.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { showExplanation } from '#core/ui/messages/explanation.tsx';
import { PageCarousel } from '#core/ui/motion/switchers.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { amountInRialsProvider } from '#features/transactions/index.ts';
import type { JudgedFigures } from '../../logic/judged-figures.ts';
import { explainMoment, momentIcons, momentText } from '../../logic/moment-texts.ts';
import { type Moment, momentsOf, momentTones } from '../../logic/moments.ts';
import { periodCaption } from '../../logic/period.ts';
import { wordingProvider } from '../../store/figures.ts';
import { sharingProvider } from '../../store/sharing.ts';
import { recentlyToldProvider } from '../../store/transactions.ts';
import { budgetText } from '../texts.ts';
import { askAboutStory } from './ask-about-story.ts';
import { Section } from './section.tsx';
import { shareStory } from './share-story.ts';
import { suggestBudget } from './suggest-budget.ts';

/**
 * Shows the moments found in the judged figures as cards in a carousel. MomentsSection derives
 * them anew from its figures on each render, and MomentCard words one of them, colours it by kind
 * and explains it when pressed. The explanation can carry two ways onward: a budget suggestion for
 * a spending spike, and a question to the assistant if that is offered. Moment tones pass through
 * the table here to become palette names.
 */
const colors = { gold: 'gold', positive: 'success', negative: 'danger', warning: 'warning', info: 'info' } as const;

/**
 * A moment's kind is its key in the carousel, so momentsOf must give each kind at most once.
 */
export function MomentsSection({ figures }: { figures: JudgedFigures }) {
  const t = useTexts();
  const moments = momentsOf(figures);
  if (moments.length === 0) return null;
  return (
    <Section title={t('لحظه‌های ماندگار', 'Moments that stuck', 'لحظات')}>
      <PageCarousel>
        {moments.map((moment) => (
          <MomentCard figures={figures} key={moment.kind} moment={moment} />
        ))}
      </PageCarousel>
    </Section>
  );
}

function MomentCard({ moment, figures }: { moment: Moment; figures: JudgedFigures }) {
  const t = useTexts();
  const wording = useAtomValue(wordingProvider);
  const sharing = useAtomValue(sharingProvider);
  // Until the provider has a list, an empty one stands in. The card's own words do not use it;
  // only the explanation does.
  const transactions = useAtomValue(recentlyToldProvider) ?? [];
  const amountOf = useAtomValue(amountInRialsProvider);
  const mayAsk = useAtomValue(isAssistantOfferedProvider);
  const { headline, body } = momentText(moment, figures, wording);
  const tone = colors[momentTones[moment.kind]];
  // The spike belongs to the spendUp card alone; other kinds leave it undefined and so get no
  // budget step.
  const spike = moment.kind === 'spendUp' ? figures.says.spike : undefined;
  // Nothing is explained until the press. The budget step needs both a category and mayCap, and
  // the onAsk key is absent, not undefined, when the assistant is not offered.
  const explain = () =>
    showExplanation(explainMoment(moment, figures, transactions, amountOf, wording), {
      step:
        spike?.categoryId && spike.mayCap
          ? {
              label: budgetText(t),
              icon: 'savings',
              // The condition above has already ruled out a missing category, but TypeScript does
              // not carry that narrowing of a property into a callback, hence the assertion.
              onPress: () => void suggestBudget(spike.categoryId!, spike.usualAmount),
            }
          : undefined,
      ...(mayAsk && { onAsk: () => askAboutStory(periodCaption(figures.period, wording.language)) }),
    });
  // Sharing sends the body, written again in the wording it is given, not the headline. The
  // headline names the whole card for assistive technology, and bdi keeps its direction apart from
  // the text around it.
  return (
    <div className="h-full px-2 pb-4">
      <AppCard label={headline} onPress={explain}>
        <div className="flex min-h-140 flex-col gap-8">
          <div className="flex items-center justify-between">
            <IconTile color={colorOf(tone)} icon={momentIcons[moment.kind]} size={36} />
            <IconActionButton
              icon="share"
              label={t(...words.share)}
              onPress={() =>
                shareStory(
                  periodCaption(figures.period, wording.language),
                  sharing,
                  (words) => momentText(moment, figures, words).body,
                )
              }
            />
          </div>
          <p className="text-headline leading-[1.2] font-black" style={{ color: readableColorOf(tone) }}>
            <bdi>{headline}</bdi>
          </p>
          <p className="text-body leading-[1.8] text-text-secondary">{body}</p>
        </div>
      </AppCard>
    </div>
  );
}

// How the story ends: a letter, what can be done now, and the year in a few lines.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { isAssistantOfferedProvider } from '#core/live/assistant-status.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { TypingText } from '#core/ui/motion/typing-text.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import type { JudgedFigures } from '../../logic/judged-figures.ts';
import { type PeriodChoice, periodCaption } from '../../logic/period.ts';
import { spentSentence } from '../../logic/spent-sentence.ts';
import { yearbookText } from '../../logic/yearbook.ts';
import { wordingProvider } from '../../store/figures.ts';
import { sharingProvider } from '../../store/sharing.ts';
import { nextStepsIn, yearbookProvider } from '../../store/story.ts';
import { askAboutStory } from './ask-about-story.ts';
import { Section } from './section.tsx';
import { shareStory } from './share-story.ts';

/**
 * Three sections that close the story, each standing on its own inside the shared Section. The
 * letter types out the advice part of spentSentence, the next steps turn a period choice into
 * buttons that push a route, and the yearbook prints the lines its year writes for the present
 * wording. Labels belonging to the page go through useTexts as Persian, English and Arabic
 * triples, while generated sentences take their wording from wordingProvider. The same wording's
 * language captions the period handed to askAboutStory and shareStory.
 */
export function LetterSection({ figures }: { figures: JudgedFigures }) {
  const t = useTexts();
  const wording = useAtomValue(wordingProvider);
  const mayAsk = useAtomValue(isAssistantOfferedProvider);
  return (
    <Section title={t('نامه‌ای برای تو', 'A letter for you', 'رسالة لك')}>
      <AppCard>
        <div className="flex flex-col items-start gap-10">
          <TypingText className="text-body leading-[2]" text={spentSentence(figures, wording).advice} />
          <p className="text-caption text-text-secondary italic">{t('وارنو', 'Varnu', 'وارنو')}</p>
          {mayAsk && (
            <AppButton
              icon="auto_awesome"
              label={t('از دستیار بپرس', 'Ask the assistant', 'اسأل المساعد')}
              onPress={() => askAboutStory(periodCaption(figures.period, wording.language))}
              size="md"
            />
          )}
        </div>
      </AppCard>
    </Section>
  );
}

export function NextStepsSection({ choice }: { choice: PeriodChoice }) {
  const t = useTexts();
  // useAtomValue needs the same atom on each render, so nextStepsIn has to return a stable one for
  // the same choice; a fresh atom per render would keep the component rendering again.
  const steps = useAtomValue(nextStepsIn(choice));
  // A step's title doubles as its React key, so titles within one list must differ.
  return (
    <Section title={t('حالا چه کنیم', 'What now', 'ماذا نفعل الآن')}>
      <ul className="flex flex-col gap-8">
        {steps.map(({ icon, title, body, to, tone }) => (
          <li key={title}>
            <Button
              className="flex w-full items-center gap-12 rounded-16 border border-border bg-surface p-12 text-start data-pressed:bg-surface-muted"
              onPress={() => void pushRoute(to)}
            >
              <IconTile color={colorOf(tone)} icon={icon} size={36} />
              <span className="whole-words">
                <span className="block text-body font-bold">{title}</span>
                <span className="block text-caption text-text-secondary">{body}</span>
              </span>
              <Icon className="text-icon-muted @max-[16rem]:hidden" name="chevron_right" size={18} />
            </Button>
          </li>
        ))}
      </ul>
    </Section>
  );
}

export function YearbookSection() {
  const t = useTexts();
  const wording = useAtomValue(wordingProvider);
  const sharing = useAtomValue(sharingProvider);
  const year = useAtomValue(yearbookProvider);
  // Two things can be absent here: the year itself, or a yearbook written from it. Both end up as
  // a falsy value, so the one check below covers them.
  const yearbook = year?.write(wording);
  if (!yearbook) return null;
  // The shared text is written again in the wording shareStory passes to the callback, not copied
  // from the screen; that parameter hides the imported words inside the callback. Both assertions
  // lean on the check above, the second also on write giving a yearbook for the other wording
  // whenever it gave one for this.
  const share = () =>
    shareStory(
      periodCaption(year!.period, wording.language),
      sharing,
      (words) => yearbookText(year!.write(words)!),
      'varnu-salnameh.png',
    );
  // Each line is its own key, so a yearbook must not hold the same line twice.
  return (
    <Section title={t('سالنامه', 'Yearbook', 'الحولية')}>
      <AppCard>
        <div className="flex flex-col items-start gap-12">
          <h3 className="flex items-center gap-8 text-title-medium font-black">
            <Icon className="text-gold" name="auto_awesome" size={20} />
            {yearbook.title}
          </h3>
          <ul className="flex list-disc flex-col gap-4 ps-18 text-body leading-[1.9] marker:text-gold">
            {yearbook.lines.map((line) => (
              <li key={line}>{line}</li>
            ))}
          </ul>
          <AppButton icon="share" label={t(...words.share)} onPress={share} size="md" variant="tertiary" />
        </div>
      </AppCard>
    </Section>
  );
}

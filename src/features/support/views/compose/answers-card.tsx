// What the guide says already, while somebody writes a ticket about it.

import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { permissionSetProvider } from '#core/auth/index.ts';
import { hasAdminAccess } from '#core/live/staff.ts';
import { findAnswers, type HelpAnswer, type HelpTopic } from '#core/model/guide/find-answers.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { isAboutSomething } from '#features/guide/index.ts';
import { draftProvider, newTicket } from '../../store/drafts.ts';

/** A pause of so many ms in the writing. */
const pause = 450;
/** What a text is about stands at its beginning. */
const read = 300;

/**
 * The question's second wording is its English one, as in the calls of t, so the key stays the
 * same whichever language is shown. An answer without a problem goes by its topic alone.
 */
const keyOf = ({ topic, problem }: HelpAnswer) => `${topic.id} ${problem?.question[1] ?? ''}`;

/**
 * Searches the guide for what the draft of the new ticket says. The draft comes from the store, so
 * the card needs no text handed to it, and the last answers stay until a later search replaces
 * them.
 */
function useAnswers(): readonly HelpAnswer[] {
  const t = useTexts();
  const { subject, body } = useAtomValue(draftProvider(newTicket));
  const isStaff = hasAdminAccess(useAtomValue(permissionSetProvider));
  // Only this string starts a new search, so a change in the body after its first 300 characters
  // starts none: at 500 characters, typing at the end leaves the question equal.
  const question = `${subject} ${body.slice(0, read)}`;
  const [answers, setAnswers] = useState<readonly HelpAnswer[]>([]);
  useEffect(() => {
    // Each change of the question clears the timer that waits and starts another. With keys
    // pressed 200 ms apart nothing is searched until 450 ms have passed since the last one.
    const timer = setTimeout(async () => {
      // The topics are imported only when a search runs, so that the form can open without loading
      // them.
      const { guideTopics, visibleGuideTopics } = await import('#core/model/guide/topics.ts');
      const topics = visibleGuideTopics(isStaff)
        .filter(isAboutSomething)
        .map((id) => ({ id, ...guideTopics[id] }));
      setAnswers(findAnswers(topics, question, t));
    }, pause);
    // Also runs when the card goes away, so a search that still waits doesn't start after that.
    return () => clearTimeout(timer);
  }, [question, isStaff, t]);
  return answers;
}

/**
 * Closing holds for as long as this component stays mounted: later answers don't bring the card
 * back, but a newly opened form starts with it unclosed.
 */
export function AnswersCard({ onSolved }: { onSolved: () => void }) {
  const t = useTexts();
  const answers = useAnswers();
  const [isClosed, setClosed] = useState(false);
  // Holds the key of the open answer and not its place in the list, so when a new search reorders
  // the answers the same one stays open. With one key to hold, no two can be open at once.
  const [open, setOpen] = useState<string>();
  // Must stay below the hooks, which have to run in the same order at each render. Rendering
  // nothing keeps the state, so the card can appear once answers come.
  if (isClosed || answers.length === 0) return null;
  return (
    <AppCard padding="p-12">
      <div className="flex items-center gap-8">
        <Icon className="text-warning" name="lightbulb_outline" size={18} />
        <h2 className="grow text-title-small font-bold">
          {t('شاید جوابت همین‌جا باشد', 'Your answer might already be here', 'ربما جوابك هنا')}
        </h2>
        <IconActionButton icon="close" label={t(...words.close)} onPress={() => setClosed(true)} />
      </div>
      {answers.map((answer) => {
        const key = keyOf(answer);
        const toggle = () => setOpen(open === key ? undefined : key);
        return <Answer answer={answer} isOpen={open === key} key={key} onSolved={onSolved} onToggle={toggle} />;
      })}
    </AppCard>
  );
}

interface AnswerProps {
  answer: HelpAnswer;
  isOpen: boolean;
  onToggle: () => void;
  onSolved: () => void;
}

const openTopic = ({ id }: HelpTopic) => void pushRoute(`/app/guide/${id}`);

/**
 * Works in two ways: an answer with a problem unfolds in place, while one that is only a topic
 * opens its guide page. That is why aria-expanded is left out for the latter, which has nothing to
 * unfold.
 */
function Answer({ answer: { topic, problem }, isOpen, onToggle, onSolved }: AnswerProps) {
  const t = useTexts();
  return (
    <div>
      <Button
        aria-expanded={problem ? isOpen : undefined}
        className="flex min-h-44 w-full items-center gap-8 text-start text-body"
        onPress={problem ? onToggle : () => openTopic(topic)}
      >
        <Icon className="shrink-0 text-primary" name={problem ? 'help_outline' : 'menu_book'} size={17} />
        <span className="grow">{t(...(problem?.question ?? topic.title))}</span>
        <Icon
          className="shrink-0 text-icon-muted"
          name={problem ? (isOpen ? 'expand_less' : 'expand_more') : 'chevron_right'}
          size={18}
        />
      </Button>
      {problem && isOpen && (
        <div className="animate-appear pb-10">
          <p className="text-body leading-[1.8] text-text-secondary">{t(...problem.answer).replaceAll('**', '')}</p>
          <div className="flex flex-wrap gap-8 pt-8">
            <AppButton
              icon="check"
              label={t('همین جوابم بود', 'That solved it', 'هذا حلّها')}
              onPress={onSolved}
              size="sm"
            />
            <AppButton
              label={t('فصل کامل راهنما', 'Full guide chapter', 'فصل الدليل كاملًا')}
              onPress={() => openTopic(topic)}
              size="sm"
              variant="ghost"
            />
          </div>
        </div>
      )}
    </div>
  );
}

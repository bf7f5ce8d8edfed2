// An empty chat: what can be said here, and what suits the page from which the person came.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { OfferedQuestion } from '#core/model/assistant-questions.ts';
import { questionsOnPage } from '#core/model/assistant-questions.ts';
import { useTexts } from '#core/state/language.ts';
import { hourProvider } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { StaggeredEntrance } from '#core/ui/motion/staggered-entrance.tsx';
import { examples } from '../logic/introduction.ts';
import type { Subject } from '../store/conversations.ts';
import { hasRecordsProvider, walkDoneProvider } from '../store/preferences.ts';
import { Avatar } from './avatar.tsx';

/**
 * Fills an empty chat with a greeting, questions suited to the page the person came from, and
 * fixed groups of examples. A question is shown and asked through the same `t(...text)`, so what
 * reaches `onAsk` is exactly what the button said, in the current language. Nothing is sent from
 * here: questions go up through `onAsk`, and the guided walk starts through `onWalk`, which only
 * the greeting offers.
 */
export interface WelcomeProps {
  subject: Subject | null;
  onAsk: (question: string) => void;
  onWalk: () => void;
}

/**
 * The examples appear with or without records, unlike the questions of the page. Their groups are
 * keyed by icon, so no two groups may share one.
 */
export function Welcome({ subject, onAsk, onWalk }: WelcomeProps) {
  const t = useTexts();
  const hasRecords = useAtomValue(hasRecordsProvider);
  // These questions need both a page and records to ask about. `questionsOnPage` learns only
  // whether a single entity was open, not which one. When either condition fails the list is
  // empty, and the heading above it goes too.
  const offered = subject && hasRecords ? questionsOnPage(subject.scope, !!subject.entityId) : [];
  return (
    <div className="mx-auto flex w-full max-w-820 flex-col gap-12 px-16 pt-8 pb-16">
      <Greeting onWalk={onWalk} />
      {offered.length > 0 && (
        <h2 className="pt-8 text-body-large font-bold">
          {t('چند نمونه سؤال', 'A few things to ask', 'أمثلة على الأسئلة')}
        </h2>
      )}
      {offered.map(({ text }) => (
        <button
          className="flex items-center gap-12 rounded-12 border border-divider bg-surface px-14 py-12 text-start"
          key={text[1]}
          onClick={() => onAsk(t(...text))}
          type="button"
        >
          <span className="grid size-34 shrink-0 place-items-center rounded-full bg-primary/10 text-primary">
            <Icon name="auto_awesome" size={18} />
          </span>
          <span className="grow">{t(...text)}</span>
        </button>
      ))}
      {examples.map(({ icon, title, questions }, index) => (
        <StaggeredEntrance index={index} key={icon}>
          <AppCard padding="p-14">
            <h3 className="mb-10 flex items-center gap-8 font-bold">
              <Icon className="text-primary" name={icon} size={19} />
              {t(...title)}
            </h3>
            <Pills onAsk={onAsk} questions={questions} />
          </AppCard>
        </StaggeredEntrance>
      ))}
      <p className="flex items-center gap-6 text-caption text-text-muted">
        <Icon name="info_outline" size={15} />
        {t(
          'جواب‌ها ممکن است اشتباه داشته باشند؛ تصمیم آخر با خودت.',
          'Answers can be wrong; the final call is yours.',
          'قد تحتوي الإجابات على أخطاء؛ القرار الأخير لك.',
        )}
      </p>
    </div>
  );
}

/**
 * The key is the second of the three texts, not the translated one, so a button keeps its identity
 * when the language changes. Two questions in one group must therefore differ in that text.
 */
function Pills({ questions, onAsk }: { questions: readonly OfferedQuestion[]; onAsk: (question: string) => void }) {
  const t = useTexts();
  return (
    // The amounts in examples are nobody's.
    <div className="flex flex-wrap gap-8" data-public>
      {questions.map(({ text }) => (
        <button
          className="rounded-full border border-divider bg-surface-muted px-14 py-9 text-start text-body-small font-semibold text-text-secondary"
          key={text[1]}
          onClick={() => onAsk(t(...text))}
          type="button"
        >
          {t(...text)}
        </button>
      ))}
    </div>
  );
}

/**
 * The walk is offered in one of three ways: as a quiet link once it is done, as a pair of buttons
 * before that, and not at all after the person chose to start alone.
 */
function Greeting({ onWalk }: { onWalk: () => void }) {
  const t = useTexts();
  const isWalkDone = useAtomValue(walkDoneProvider);
  // Held by this component only and not stored as a finished walk, so the pair of buttons returns
  // when the greeting is mounted anew.
  const [isAlone, setAlone] = useState(false);
  const hour = useAtomValue(hourProvider);
  // Hours 4 to 11 are morning and 12 to 17 afternoon. The rest is evening, across midnight: both
  // 18 and 3 get the evening greeting.
  const greeting =
    hour >= 4 && hour < 12
      ? t('صبح بخیر', 'Good morning', 'صباح الخير')
      : hour >= 12 && hour < 18
        ? t('عصر بخیر', 'Good afternoon', 'مساء الخير')
        : t('شب بخیر', 'Good evening', 'مساء الخير');
  const teach = t('قدم‌به‌قدم یادم بده', 'Walk me through it, step by step', 'علّمني خطوة بخطوة');
  return (
    <section className="flex flex-col items-center gap-4 pt-12 pb-8 text-center">
      <div className="mb-12">
        <Avatar />
      </div>
      <h2 className="text-title font-bold">{greeting}</h2>
      <p className="text-text-secondary">
        {t(
          'بگو چی می‌خوای؛ من انجامش می‌دم.',
          'Tell me what you need; I’ll take care of it.',
          'قل لي ماذا تريد، وأنا أنجزه.',
        )}
      </p>
      {isWalkDone && <AppButton label={teach} onPress={onWalk} size="sm" variant="link" />}
      {!isWalkDone && !isAlone && (
        <div className="flex w-full flex-wrap justify-center gap-8 pt-12">
          <AppButton label={teach} onPress={onWalk} />
          <AppButton
            label={t('خودم شروع می‌کنم', 'I’ll start on my own', 'سأبدأ بنفسي')}
            onPress={() => setAlone(true)}
            variant="ghost"
          />
        </div>
      )}
    </section>
  );
}

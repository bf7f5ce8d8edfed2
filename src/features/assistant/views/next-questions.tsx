// What could be asked next, above the line in which one writes.
import { chatQuestions, questionsOnPage } from '#core/model/assistant-questions.ts';
import { useServerText } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import type { Subject } from '../store/conversations.ts';

/**
 * Shows a row of questions that scrolls sideways and hands the text of the pressed one to onAsk.
 * Explaining more and the monthly review stand first in any case. After them come the questions
 * the answer proposed; without any, those for the page the conversation is about, and failing
 * these three general ones.
 */
export interface NextQuestionsProps {
  /** What the answer itself proposes. */
  proposed: readonly string[];
  /** About what the conversation is. */
  subject: Subject | null;
  onAsk: (question: string) => void;
}

const { explainMore, monthlyReview, moreDetail, compareMonths, cutDown } = chatQuestions;

export function NextQuestions({ proposed, subject, onAsk }: NextQuestionsProps) {
  const t = useTexts();
  const read = useServerText();
  // Without a subject there is no page to take questions from, and the general ones are used.
  const ofPage = subject ? questionsOnPage(subject.scope, subject.entityId !== null) : [];
  const usual = (ofPage.length > 0 ? ofPage : [moreDetail, compareMonths, cutDown]).map(({ text }) => t(...text));
  // This first text is what gets asked in each language; only the label on the chip is translated.
  const [review] = monthlyReview.text;
  return (
    <div className="no-scrollbar -mx-10 flex gap-8 overflow-x-auto px-14 pb-8">
      <Chip icon="unfold_more" label={t(...explainMore.text)} onPress={() => onAsk(t(...explainMore.text))} />
      <Chip
        icon="calendar_month"
        label={t(review, 'Monthly review', 'المراجعة الشهرية')}
        onPress={() => onAsk(review)}
      />
      {(proposed.length > 0 ? proposed : usual).map((question) => (
        <Chip key={question} label={read(question)} onPress={() => onAsk(question)} />
      ))}
    </div>
  );
}

interface ChipProps {
  icon?: IconName;
  label: string;
  onPress: () => void;
}

/**
 * An icon also brings the stronger colours, so chips without one look plainer.
 */
export const Chip = ({ icon, label, onPress }: ChipProps) => (
  <button
    className={`flex min-h-36 shrink-0 items-center gap-6 rounded-full border px-14 text-body-small font-bold ${icon ? 'border-primary/45 bg-primary/10 text-primary' : 'border-divider bg-surface text-text-secondary'}`}
    onClick={onPress}
    type="button"
  >
    {icon && <Icon name={icon} size={16} />}
    {label}
  </button>
);

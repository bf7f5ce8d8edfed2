// Asks what a ready-made goal needs to know, one page a question, and shows the plan that comes of it.
import { useEffect, useEffectEvent, useState } from 'react';
import { words } from '#core/model/words.ts';
import { onBack } from '#core/navigation/index.ts';
import type { ApiResult } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { GuidedFlowFrame } from '#core/ui/pages/guided-flow.tsx';
import {
  type Answers,
  type GoalProposal,
  type GoalTemplate,
  type TemplateQuestion,
  usualAnswers,
  withAnswer,
} from '../../logic/templates.ts';
import { askForPlan } from '../../store/templates.ts';
import { AnswerInput } from './answer-input.tsx';
import { ProposalPage } from './proposal-page.tsx';
import { templateLook } from './template-looks.ts';

export function TemplateFlow({ template, onClose }: { template: GoalTemplate; onClose: () => void }) {
  const { questions } = template;
  // Starts from the usual answers, worked out once on the first render. The answers live here,
  // above the pages, so going back to a question finds what was given.
  const [answers, setAnswers] = useState<Answers>(() => usualAnswers(template));
  const [index, setIndex] = useState(0);
  // Undefined once index is past the last question, and that is what brings up the result. With
  // four questions, index 0 to 3 asks and 4 shows the plan, hence the stepCount of 5.
  const question = questions[index];
  const isBegun = index > 0;
  const back = () => (isBegun ? setIndex(index - 1) : onClose());
  // The phone's own way back leads one question back, too; from the first one it closes the flow.
  const stepBack = useEffectEvent(() => {
    back();
    return true;
  });
  // Registered only from the second page on, and again only when isBegun changes. Moving from
  // question 2 to 3 keeps the same handler, which still sees the latest index because stepBack is
  // an effect event. What onBack returns serves as the cleanup.
  useEffect(() => (isBegun ? onBack(() => stepBack()) : undefined), [isBegun]);
  return (
    <GuidedFlowFrame
      color={templateLook(template).color}
      onClose={onClose}
      pageKey={String(index)}
      stepCount={questions.length + 1}
      stepIndex={index}
    >
      {question ? (
        <QuestionPage
          answer={answers[question.key] ?? null}
          key={question.key}
          onAnswered={(answer) => setAnswers((held) => withAnswer(held, question, answer))}
          onBack={back}
          onNext={() => setIndex(index + 1)}
          place={index + 1}
          question={question}
          template={template}
        />
      ) : (
        <Result answers={answers} onBack={back} onClose={onClose} template={template} />
      )}
    </GuidedFlowFrame>
  );
}

interface QuestionPageProps {
  template: GoalTemplate;
  question: TemplateQuestion;
  /** Counted from 1. */
  place: number;
  /**
   * Null while nothing is answered.
   */
  answer: unknown;
  onAnswered: (answer: unknown) => void;
  onNext: () => void;
  onBack: () => void;
}

/** So long the chosen answer can be seen before the next question comes. */
const lookMs = 260;

function QuestionPage({ template, question, place, answer, onAnswered, onNext, onBack: back }: QuestionPageProps) {
  const t = useTexts();
  const { questions } = template;
  const { label, hint, isRequired } = question;
  // A time and not a flag, so that choosing again starts the wait anew: a choice at 1000 ms and
  // another at 1100 lead on at 1360, not at 1260. The page is keyed by its question, so coming
  // back to it starts with no choice pending.
  const [chosenAt, setChosenAt] = useState<number>();
  const next = useEffectEvent(onNext);
  // The wait belongs to this page: whoever goes on by hand does not go two steps.
  useEffect(() => {
    if (!chosenAt) return;
    const wait = setTimeout(() => next(), lookMs);
    return () => clearTimeout(wait);
  }, [chosenAt]);
  const isLast = place === questions.length;
  const count = t(
    `سؤالِ ${place} از ${questions.length}`,
    `Question ${place} of ${questions.length}`,
    `السؤال ${place} من ${questions.length}`,
  );
  // Shown only when the question is not required and has no hint of its own.
  const optional = t(
    'اختیاری؛ اگه ندونی وارنو خودش حساب می‌کنه',
    'Optional; if you don’t know, Varnu works it out',
    'اختياري؛ إن لم تعرف فوارنو يحسبه',
  );
  // Only null holds back a required question; a false from a yes or no counts as an answer.
  return (
    <FlowQuestion
      body={[count, hint ?? (isRequired ? '' : optional)].filter(Boolean).join(' — ')}
      icon={templateLook(template).iconName}
      isReady={!isRequired || answer !== null}
      label={isLast ? t('ببین برنامه‌ش', 'See the plan', 'اعرض الخطة') : t(...words.next)}
      labelIcon={isLast ? 'auto_awesome' : undefined}
      onAnswer={onNext}
      onOther={back}
      otherLabel={t(...words.previous)}
      title={label}
    >
      <AnswerInput
        answer={answer}
        onAnswered={onAnswered}
        onChosen={() => setChosenAt(Date.now())}
        question={question}
      />
    </FlowQuestion>
  );
}

interface ResultProps {
  template: GoalTemplate;
  answers: Answers;
  onBack: () => void;
  onClose: () => void;
}

/** Asks anew whenever it is come to, since the answers may be others. */
function Result({ template, answers, onBack: back, onClose }: ResultProps) {
  // Undefined means that the plan is still being worked out.
  const [result, setResult] = useState<ApiResult<GoalProposal>>();
  const [tries, setTries] = useState(0);
  useEffect(() => {
    // tries starts at 0 and only grows, so this is true at the start of each run. The cleanup
    // turns it false, and an answer to an earlier request that comes late is then dropped and
    // can't replace a newer one.
    let isCurrent = tries >= 0;
    void askForPlan(template, answers).then((answer) => isCurrent && setResult(answer));
    return () => {
      isCurrent = false;
    };
  }, [template, answers, tries]);
  // Clearing the result brings the waiting page back. Raising tries is what makes the effect ask
  // again, as template and answers are unchanged.
  const retry = () => {
    setResult(undefined);
    setTries(tries + 1);
  };
  return <ProposalPage onBack={back} onClose={onClose} onRetry={retry} result={result} template={template} />;
}

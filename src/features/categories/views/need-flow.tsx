// Asks about one category of expenses after another whether it is a need or a want.
import { useAtomValue, useSetAtom } from 'jotai';
import { useEffect, useState } from 'react';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showSaveFailure } from '#core/ui/messages/toast.tsx';
import { FlowEnd } from '#core/ui/pages/flow-pages.tsx';
import { FlowChoiceTile, FlowPage, GuidedFlowFrame, showGuidedFlow } from '#core/ui/pages/guided-flow.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { guessCategoryNeed } from '../store/need-guess.ts';
import {
  categoriesToClassifyProvider,
  declinedNeedQuestionsProvider,
  saveNeedAnswers,
} from '../store/need-questions.ts';
import { CategoryIconBadge } from './category-badge.tsx';

/**
 * Opens a guided flow that goes through the unclassified categories one page at a time and
 * finishes with a closing page. `NeedFlow` holds the queue and the position in it, while
 * `NeedQuestion` fetches a guess and saves the answer for a single category. Each answer is saved
 * before the flow moves on, so leaving halfway keeps what was answered. A skipped question is
 * recorded as declined, and so is the one on the page when the flow is closed.
 */
export const showNeedFlow = () => showGuidedFlow((close) => <NeedFlow onClose={close} />);

/**
 * The position only moves forward, by one for each saved answer or skip.
 */
function NeedFlow({ onClose }: { onClose: () => void }) {
  const t = useTexts();
  // The questions keep their numbers while their answers take them off the list.
  const [queue] = useState(useAtomValue(categoriesToClassifyProvider));
  // Takes the id of one category at a time; both skipping and closing early go through it.
  const decline = useSetAtom(declinedNeedQuestionsProvider);
  const [index, setIndex] = useState(0);
  // Undefined once the index has passed the last question, which is what brings up the closing
  // page. With three categories the indexes 0 to 2 are questions and 3 is the end; an empty queue
  // shows the end at once.
  const category = queue[index];
  const next = () => setIndex(index + 1);
  return (
    <GuidedFlowFrame
      color={category ? lightColors.info : lightColors.success}
      onClose={() => {
        // Leaving in the middle declines only the question on the page. With five questions and
        // the third one showing, the fourth and fifth are not declined. On the closing page there
        // is no category and so nothing to decline.
        if (category) decline(category.id);
        onClose();
      }}
      pageKey={category?.id ?? 'done'}
      stepCount={category ? queue.length : 1}
      stepIndex={index}
    >
      {category ? (
        <NeedQuestion
          category={category}
          onAnswered={next}
          onSkipped={() => {
            // Declined before moving on, while `category` is still the skipped one.
            decline(category.id);
            next();
          }}
          place={{ current: index + 1, count: queue.length }}
        />
      ) : (
        <FlowEnd
          body={t(
            'گزارشِ ضروری/دلخواهت حالا دقیق‌تر است.',
            'Your need-vs-want report is now accurate.',
            'تقرير الضروري/الاختياري الآن دقيق.',
          )}
          label={t('باشه', 'OK', 'حسنًا')}
          onClose={onClose}
          title={t('تمام شد!', 'Done!', 'تم!')}
        />
      )}
    </GuidedFlowFrame>
  );
}

/**
 * `current` counts from 1 for display, unlike the index in `NeedFlow`: index 0 of a queue of 4
 * reads "1 of 4".
 */
interface NeedQuestionProps {
  category: TransactionCategory;
  place: { current: number; count: number };
  onAnswered: () => void;
  onSkipped: () => void;
}

/**
 * The guess only preselects a tile and reveals the hint about it. Nothing is saved until the
 * person taps, even if they agree with the guess.
 */
function NeedQuestion({ category, place, onAnswered, onSkipped }: NeedQuestionProps) {
  const t = useTexts();
  // Undefined while there is no guess. The tiles compare with true and false, so neither is
  // selected then, and the hint stays invisible but keeps its space.
  const [guess, setGuess] = useState<boolean>();
  const [saving, setSaving] = useState(false);
  const { id, name } = category;
  useEffect(() => {
    // Belongs to this one run of the effect. The cleanup sets it to false, so a guess that arrives
    // after the name has changed or the page has gone is dropped rather than shown for the wrong
    // category.
    let isShown = true;
    void guessCategoryNeed(name).then((answer) => isShown && setGuess(answer));
    return () => {
      isShown = false;
    };
  }, [name]);

  // Saves the one answer in the form `saveNeedAnswers` expects, a list of categories and a map by
  // id, and moves on only after that has succeeded.
  const answer = async (isNeed: boolean) => {
    // Ignores further taps on the tiles while a save is under way; the skip button is disabled for
    // the same time.
    if (saving) return;
    setSaving(true);
    try {
      await saveNeedAnswers([category], new Map([[id, isNeed]]));
      onAnswered();
    } catch (error) {
      // Makes the tiles and the skip button usable again, so the same question can be answered
      // once more.
      setSaving(false);
      showSaveFailure(error);
    }
  };
  return (
    <FlowPage
      body={t(
        'با زدنِ یکی، گزارشِ ضروری/دلخواهِ این دسته دقیق می‌شود.',
        'Tap one and the need-vs-want report for this category becomes accurate.',
        'باختيار واحدة، يصبح تقرير الضروري/الاختياري لهذه الفئة دقيقًا.',
      )}
      footer={
        <AppButton
          disabled={saving}
          fullWidth
          label={t('نمی‌دونم', 'Not sure', 'لا أعرف')}
          onPress={onSkipped}
          variant="ghost"
        />
      }
      hero={
        <span className="rounded-full bg-white">
          <CategoryIconBadge category={category} isOnWhite shape="circle" size={72} />
        </span>
      }
      title={name}
    >
      <p className="font-bold opacity-78">
        {t(
          `${place.current} از ${place.count}`,
          `${place.current} of ${place.count}`,
          `${place.current} من ${place.count}`,
        )}
      </p>
      <p className={`text-caption transition-opacity ${guess === undefined ? 'invisible opacity-0' : 'opacity-72'}`}>
        {t(
          'پیشنهادِ وارنو از روی نام؛ اگه درست نیست عوضش کن.',
          'Varnu’s guess from the name; change it if it’s wrong.',
          'تخمين وارنو من الاسم؛ غيّره إن لم يكن صحيحًا.',
        )}
      </p>
      <div className="flex gap-10">
        <FlowChoiceTile
          icon="check_circle_outline"
          id={`gf-need-${id}-need`}
          label={t('ضروری', 'Need', 'ضروري')}
          onPress={() => void answer(true)}
          selected={guess === true}
        />
        <FlowChoiceTile
          icon="favorite_border"
          id={`gf-need-${id}-want`}
          label={t('دلخواه', 'Want', 'اختياري')}
          onPress={() => void answer(false)}
          selected={guess === false}
        />
      </div>
    </FlowPage>
  );
}

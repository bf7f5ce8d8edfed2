// "Helpful?" below an insight or a piece of advice. The answer stays on the device, so that nobody is asked twice.
import { useAtom } from 'jotai';
import { useState } from 'react';
import { InsightFeedbackReason, insightFeedbackCodes } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { perKeyInUse } from '#core/state/per-key.ts';
import { plainText, prefAtom } from '#core/state/preferences.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { FeedbackToggleButton, ReasonChip } from '#core/ui/buttons/feedback-controls.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';

/**
 * The empty string stands for "no vote yet": being falsy, it lets the question show and leaves
 * both thumbs unselected.
 */
const voteOn = perKeyInUse((insight) => prefAtom(`insight.vote.${insight}`, plainText, ''));

/**
 * Each triple is spread into the translator as it stands, so its order has to stay Persian,
 * English, Arabic.
 */
const reasonTexts: Readonly<Record<InsightFeedbackReason, TextTriple>> = {
  wrong: ['اشتباه بود', 'It was wrong', 'كان خاطئًا'],
  notUseful: ['به کارم نمیاد', 'Not useful to me', 'لا يفيدني'],
  knew: ['قبلاً می‌دونستم', 'I already knew', 'كنت أعرف ذلك'],
};

export interface InsightFeedbackProps {
  /** What kind of insight it is, and which one of them. */
  code: string;
  /** "" where there is only one. */
  about: string;
  /** Where it is shown, such as "assistant.advice". */
  surface: string;
  /** Takes the place of "Helpful?". */
  question?: string;
}

/**
 * The stored vote decides what is asked and which thumb is lit, while the wish for a reason lives
 * only as long as the component. After a remount the reasons therefore stay hidden, even where the
 * vote is "down".
 */
export function InsightFeedback({ code, about, surface, question }: InsightFeedbackProps) {
  const t = useTexts();
  // The surface is part of the key, so the same insight shown in two places is asked about in
  // each. With an empty subject the key ends in a bar, as in "assistant.advice|code|".
  const [vote, setVote] = useAtom(voteOn(`${surface}|${code}|${about}`));
  const [asksWhy, setAsksWhy] = useState(false);
  const tell = (given: string, reason?: InsightFeedbackReason) =>
    trackEvent('insight_feedback', {
      code,
      ref: about,
      surface,
      vote: given,
      ...(reason && { reason: insightFeedbackCodes[reason] }),
    });
  const give = (given: 'up' | 'down') => () => {
    // Pressing the selected thumb again neither takes the vote back nor reports it twice, and it
    // does not reopen the reasons.
    if (given === vote) return;
    setVote(given);
    // Changing from "down" to "up" also closes reasons that are still open.
    setAsksWhy(given === 'down');
    tell(given);
  };
  const colors = { color: colorOf('textMuted'), selectedColor: colorOf('primary') };
  return (
    <div className="flex flex-col gap-6">
      <div className="flex items-center gap-6 text-caption text-text-muted">
        <span aria-live="polite">
          {vote
            ? t('ممنون، ثبت شد', 'Thanks, noted', 'شكرًا، تم التسجيل')
            : (question ?? t('مفید بود؟', 'Helpful?', 'هل كان مفيدًا؟'))}
        </span>
        <FeedbackToggleButton
          icon="thumb_up"
          label={t('مفید بود', 'Helpful', 'مفيد')}
          onPress={give('up')}
          selected={vote === 'up'}
          {...colors}
        />
        <FeedbackToggleButton
          icon="thumb_down"
          label={t('مفید نبود', 'Not helpful', 'غير مفيد')}
          onPress={give('down')}
          selected={vote === 'down'}
          {...colors}
        />
      </div>
      {asksWhy && (
        <div className="flex flex-wrap gap-6">
          {InsightFeedbackReason.map((reason) => (
            <ReasonChip
              key={reason}
              onPress={() => {
                setAsksWhy(false);
                // The vote itself was reported when the thumb was pressed, so a "down" with a
                // reason makes two events, the first without a reason. The reason is not kept on
                // the device.
                tell('down', reason);
              }}
              text={t(...reasonTexts[reason])}
            />
          ))}
        </div>
      )}
    </div>
  );
}

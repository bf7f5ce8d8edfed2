// Under a new password: how many of the rules it meets.
import { countMetPasswordRules, passwordRuleCount } from '#core/auth/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';

/**
 * The bar has one segment for each rule and fills from the start, so it shows how many rules are
 * met, not which.
 */
export function PasswordStrength({ password }: { password: string }) {
  const t = useTexts();
  const met = countMetPasswordRules(password);
  // One colour serves all lit segments. The full count is tested first, as it may also be 3 or
  // more. With 5 rules, for example, 5 met is success, 3 or 4 is warning, and 2 is danger.
  const color = met === passwordRuleCount ? 'bg-success' : met >= 3 ? 'bg-warning' : 'bg-danger';
  const rule = t(
    'دست‌کم ۸ نویسه، با حرف بزرگ و کوچک انگلیسی، رقم و یک نشانه',
    'At least 8 characters with upper- and lower-case letters, a digit and a symbol',
    '٨ أحرف على الأقل، مع أحرف إنجليزية كبيرة وصغيرة ورقم ورمز',
  );
  // Screen readers get this text in place of the segments.
  const label = localizedDigits(`${met} / ${passwordRuleCount}`, useLanguage());
  return (
    <div>
      <div aria-label={label} className="flex gap-4" role="img">
        {Array.from({ length: passwordRuleCount }, (_, segment) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a segment is its place
          <span className={`h-4 flex-1 rounded-full ${segment < met ? color : 'bg-surface-muted'}`} key={segment} />
        ))}
      </div>
      <p className="pt-6 text-label-medium text-text-muted">{rule}</p>
    </div>
  );
}

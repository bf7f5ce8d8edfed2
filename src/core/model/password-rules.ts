// What makes a password strong enough: eight characters, large and small letters, a digit, and something else.
const rules = [/^.{8,}$/su, /[A-Z]/, /[a-z]/, /[0-9]/, /[^A-Za-z0-9]/];

export const passwordRuleCount = rules.length;
export const countMetPasswordRules = (password: string) => rules.filter((rule) => rule.test(password)).length;

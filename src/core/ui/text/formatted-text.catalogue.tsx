/*
 * Shows formatted text in its two sizes: one sample with many kinds of block, and a short compact
 * one in a bubble.
 */
import { FormattedText } from './formatted-text.tsx';

/**
 * Backticks are escaped because a bare one would end this template literal.
 */
const sample = `## به‌روزرسانی تازه

سلام! از امروز **گزارش ماه** در [گزارش‌ها](/app/reports) است؛ جزئیات در https://varnu.ir/help، بخش _گزارش_.

> چیزی که نوشته بودی سر جایش می‌ماند.

1. گزارش را باز کن
2. ماه را انتخاب کن

- ~~قدیمی~~
- \`تازه\`

| بخش | تغییر |
|---|---|
| خانه | دو کارت تازه |
| بودجه | |

\`\`\`
const total = 12 + 30;
\`\`\`

---
![تصویر گم‌شده](/missing.png)`;

export const Whole = () => <FormattedText text={sample} />;

/**
 * The text is a string in braces so that `\n` becomes a real line break.
 */
export const InBubble = () => (
  <div className="rounded-16 bg-surface-muted p-12">
    <FormattedText compact text={'سلام **نرگس**\nرسید به دستمان رسید.\n\n- تا فردا جواب می‌دهیم'} />
  </div>
);

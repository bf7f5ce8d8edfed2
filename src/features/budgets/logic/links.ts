/** Leads to the form for a new budget; the amount is in the currency in which the person counts. */
export const budgetSuggestionLink = (categoryId: string, amount: number): string =>
  `/app/budgets?${new URLSearchParams({ suggest: categoryId, amount: String(Math.round(amount)) })}`;

/** What every news feed brings. */

const article = (title: string, desc: string) => ({
  title,
  desc,
  link: `https://news.example.com/${title.toLowerCase().replaceAll(" ", "-")}`,
});

export const articles = [
  article("Quay closed on Monday", "The crane at berth 3 is being inspected from 7 to 12."),
  article("New gloves in store", "Cut-resistant pairs in all sizes. Ask at the desk of hall 2."),
];

/** An article's address goes behind it. */
export const readerSignIn = "https://news.example.com/signin?to=";

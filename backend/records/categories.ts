/*
 * Turns a stored category into its API shape and counts its services: a category with a parent is
 * matched against their sub_category_id, one without a parent against their category_id.
 */
import type { State } from '../state.ts';
import type { Category } from '../tables/catalogue.ts';
import { file } from './files.ts';

export function categoryView(state: State, category: Category) {
  return {
    id: category.id,
    slug: category.slug,
    name: category.name,
    ...file('image', category.picture),
    description: category.description,
    parent_id: category.parent_id,
    position: category.position,
    is_active: category.is_active,
    is_featured: category.is_featured,
    services_count: state.services.all((service) =>
      category.parent_id ? service.sub_category_id === category.id : service.category_id === category.id,
    ).length,
    created_at: category.created_at,
    updated_at: category.updated_at,
  };
}
